namespace Kestrune.Client.Social;

/// <summary>
/// A place for decoration on a shared picture, with a piece for it in each node below. One of the pieces named like the event
/// is shown at random, or else one of the general ones.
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
