namespace Kestrune.Client.Core;

/// <summary>The identity of this device.</summary>
public class DeviceController { }
