namespace Kestrune.Client.Core;

/// <summary>What is fixed when the program is built.</summary>
public class BgConsts { }
