namespace Kestrune.Client.Features.Framework;

/// <summary>Texts for the feature modules.</summary>
public class QuillmarBgLocalization { }
