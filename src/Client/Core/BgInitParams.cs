namespace Kestrune.Client.Core;

/// <summary>What the program is started with: its settings and the nodes it lives under.</summary>
public class BgInitParams
{
    public required Node controllersRoot { get; init; }
}
