namespace Kestrune.Client.Social;

/// <summary>
/// Decorates a shared picture with one of its child nodes. It is chosen at random among those named like the shared event; if
/// there are none, among the general ones.
/// </summary>
public sealed class ShareArt : Component
{
    private const string General = "General";

    public void Show(FaceookShareEventId shared)
    {
        var pieces = Node.Children.ToLookup(piece => piece.Name);
        Node[] fitting = [.. pieces[pieces.Contains($"{shared}") ? $"{shared}" : General]];
        var chosen = fitting[Random.Shared.Next(fitting.Length)];
        foreach (var piece in Node.Children)
            piece.Active = piece == chosen;
    }
}
