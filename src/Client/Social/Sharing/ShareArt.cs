namespace Kestrune.Client.Social;

/// <summary>
/// One kind of art on a shared picture, with a piece of it in each node below. A random piece is shown of those named
/// like the event, or else of the general ones.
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
