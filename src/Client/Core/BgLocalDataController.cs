namespace Kestrune.Client.Core;

/// <summary>The remote settings of this client.</summary>
public sealed class BgLocalDataController : LocalDataController;
