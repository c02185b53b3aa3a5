using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The figure of the player or another competitor on the board.</summary>
public sealed class LavaQuestCompetitorView : Component
{
    private const string ANIMATION_NAME_PRE_MOVE = "pre move";
    private const string ANIMATION_NAME_MOVE = "move";
    private const string ANIMATION_NAME_END_MOVE = "end move";
    private const float JumpHeight = 150;

    private static readonly Ease Jump = Ease.Parse("bezier(.45,0,.2,1)");

    /// <summary>The colours of the other competitors' figures. The sixth competitor has those of the first one again.</summary>
    private static readonly FigurePainter[] Frames =
    [
        new() { Ring = Css.Color("#f2a65a"), Tones = "#ffc4bd, #cf6f6c" },
        new() { Ring = Css.Color("#7fc4d6"), Tones = "#e8c9f0, #9a6bb0" },
        new() { Ring = Css.Color("#d98ad0"), Tones = "#c9bdf2, #7e6cc0" },
        new() { Ring = Css.Color("#9ccf6a"), Tones = "#f6dc9a, #d0983f" },
        new() { Ring = Css.Color("#f2d06b"), Tones = "#a9c6e8, #5f86b8" },
    ];

    [FromView("NC_OFFSET")]
    private readonly LavaFigure _figure = null!;

    public void Place(CompetitorOffsets.Offset offset, float width)
    {
        _figure.SetWidth(width);
        _figure.Node.Position = offset.positionOffset;
        _figure.Node.Rotation = offset.eulerRotation;
    }

    public void ShowPicture(Sprite? picture) => _figure.Show(picture);

    /// <summary>Gives the figure the colours that belong to a competitor's index.</summary>
    public void SetFrame(int index) => _figure.Node.Get<Panel>()!.Painter = Frames[index % Frames.Length];

    /// <summary>Lets the figure jump to a place in its parent.</summary>
    public IEnumerator MoveCompetitor(SKPoint end, double duration)
    {
        var anim = Node.Get<Animator>()!;
        yield return anim.PlaySingleState(ANIMATION_NAME_PRE_MOVE);
        anim.Play(ANIMATION_NAME_MOVE);
        yield return Node.Tween().Jump(end, JumpHeight, duration, Jump);
        yield return anim.PlaySingleState(ANIMATION_NAME_END_MOVE);
    }
}
