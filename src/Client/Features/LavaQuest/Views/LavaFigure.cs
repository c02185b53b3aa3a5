namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A figure of the lava quest: a player's picture on a small foot.</summary>
public sealed class LavaFigure : Component
{
    private const float Share = .8f;

    [FromView]
    private readonly Picture _face = null!;

    /// <summary>Shows a picture on the figure; null keeps the present one.</summary>
    public void Show(Sprite? picture)
    {
        if (picture != null && !IsDestroyed)
            _face.Sprite = picture;
    }

    /// <summary>Sets the figure's width, and the height in proportion to it.</summary>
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
