namespace Kestrune.Client.Core;

/// <summary>Scene objects that are used again.</summary>
public class PoolingController { }
