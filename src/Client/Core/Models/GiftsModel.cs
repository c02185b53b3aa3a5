namespace Kestrune.Client.Core;

/// <summary>Gifts between players.</summary>
public class GiftsModel { }
