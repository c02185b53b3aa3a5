namespace Kestrune.Client.Core;

/// <summary>Pictures that the splash shows when the configuration names some.</summary>
public class RemoteSplashModel { }
