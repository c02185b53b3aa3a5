namespace Kestrune.Client.Social;

/// <summary>Addresses that open in the browser.</summary>
public class WebExternalController : Component { }
