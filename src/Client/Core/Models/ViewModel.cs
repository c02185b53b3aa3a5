namespace Kestrune.Client.Core;

/// <summary>Where pictures lie, and what the screens are.</summary>
public class ViewModel { }
