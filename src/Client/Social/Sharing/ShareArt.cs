namespace Kestrune.Client.Social;

/// <summary>
/// One kind of art on a shared picture; each node below is a piece of it. One is taken by chance, of those that are called like
/// the event, or else of those for all.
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
