namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A player's picture on a small foot.</summary>
public sealed class LavaFigure : Component
{
    private const float Share = .8f;

    [FromView]
    private readonly Picture _face = null!;

    /// <summary>Sets the picture, if there is one.</summary>
    public void Show(Sprite? picture)
    {
        if (picture != null && !IsDestroyed)
            _face.Sprite = picture;
    }

    /// <summary>Sets the width, and the height that belongs to it.</summary>
    public void SetWidth(float width)
    {
        Node.Size = new(width, width * 81 / 68);
        PlaceFace();
    }

    protected override void OnCreate() => PlaceFace();

    private void PlaceFace()
    {
        var (width, height) = (Node.Width, Node.Height);
        var side = width * Share;
        _face.Node.At((width - side) / 2, height - width * FigurePainter.Middle - side / 2, side, side);
    }
}
