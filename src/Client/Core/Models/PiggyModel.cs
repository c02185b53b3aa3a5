namespace Kestrune.Client.Core;

/// <summary>The piggy bank.</summary>
public class PiggyModel { }
