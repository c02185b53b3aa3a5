namespace Kestrune.Client.Features.Picker;

/// <summary>The picker; no plan is active.</summary>
public class BgPickerController { }
