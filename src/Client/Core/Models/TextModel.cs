namespace Kestrune.Client.Core;

/// <summary>The language and its texts.</summary>
public class TextModel { }
