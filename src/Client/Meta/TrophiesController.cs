namespace Kestrune.Client.Meta;

/// <summary>Trophies; none is won.</summary>
public class TrophiesController { }
