namespace Kestrune.Client.Util;

/// <summary>Turns the back key into an event.</summary>
public class AndroidBackButtonListener : Component { }
