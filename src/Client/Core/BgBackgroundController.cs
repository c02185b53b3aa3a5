namespace Kestrune.Client.Core;

/// <summary>Notices pause, return and the end of a session.</summary>
public class BgBackgroundController : Component { }
