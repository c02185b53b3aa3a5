namespace Kestrune.Client.Social;

/// <summary>
/// A place for decoration on a shared picture. Of the pieces below it, one at random is shown: one that is named like the
/// shared event, or else a general one.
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
