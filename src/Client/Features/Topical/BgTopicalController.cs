namespace Kestrune.Client.Features.Topical;

/// <summary>Topical events; none is active.</summary>
public class BgTopicalController { }
