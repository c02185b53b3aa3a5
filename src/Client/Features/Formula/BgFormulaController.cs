namespace Kestrune.Client.Features.Formula;

/// <summary>The formula puzzle; no plan is active.</summary>
public class BgFormulaController { }
