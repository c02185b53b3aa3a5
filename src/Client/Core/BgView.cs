namespace Kestrune.Client.Core;

/// <summary>The layers of the screen and what is shown in them.</summary>
public class BgView { }
