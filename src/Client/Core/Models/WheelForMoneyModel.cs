namespace Kestrune.Client.Core;

/// <summary>The money wheel.</summary>
public class WheelForMoneyModel { }
