namespace Kestrune.Client.Core;

/// <summary>Ids and kind of this device.</summary>
public class DeviceModel { }
