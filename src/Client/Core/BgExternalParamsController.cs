namespace Kestrune.Client.Core;

/// <summary>What the program was started with.</summary>
public class BgExternalParamsController : Component { }
