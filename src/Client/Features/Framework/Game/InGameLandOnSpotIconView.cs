using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

public enum InGameLandOnSpotIconState
{
    /// <summary>It can be won.</summary>
    enable = 0,

    /// <summary>The opponent holds the point.</summary>
    disable = 1,

    /// <summary>This turn has won it; the server will pay.</summary>
    readyForDelivery = 2,

    /// <summary>None of the player's checkers comes there any more.</summary>
    outOfReach = 3,
}

/// <summary>A token on the board: something that can be won on a point, or with a checker.</summary>
public sealed class InGameLandOnSpotIconView : Component
{
    /// <summary>From the rail to a token in a point's tip, and to one on the rim of a fifth checker.</summary>
    private const float Tip = 268;
    private const float Full = 291;

    private const float SizeOnFull = 0.75f;
    private const float SizeOnChecker = 19 / 24f;

    /// <summary>Two at one tip lie side by side.</summary>
    private const float Beside = 36;

    /// <summary>From a checker's middle to its rim, both ways.</summary>
    private const float Rim = 19;

    private static readonly Dictionary<InGameLandOnSpotIconState, string> Animations = new()
    {
        [InGameLandOnSpotIconState.enable] = "enable",
        [InGameLandOnSpotIconState.disable] = "disable",
        [InGameLandOnSpotIconState.readyForDelivery] = "ready_for_delivery",
        [InGameLandOnSpotIconState.outOfReach] = "out_of_reach",
    };

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Node _booster = null!;

    private InGameLandOnSpotIconState? _state;

    public Sprite? icon => _icon.Sprite;

    public void Init(Sprite icon, bool isBoosted)
    {
        _icon.Sprite = icon;
        _booster.Active = isBoosted;
    }

    /// <summary>Lies in the point's tip, and gives way to a stack that reaches it.</summary>
    /// <param name="isAside">Another token has been there before.</param>
    public void LieOn(BoardTriangle point, bool isAside = false)
    {
        var isFull = point.checkerCount >= BoardGeometry.StackHeight;
        var fromRail = (isFull ? Full : Tip) + (isAside ? Beside : 0);
        var leather = BoardGeometry.PointBox(point.place);
        var y = BoardGeometry.IsTop(point.place) ? leather.Top + fromRail : leather.Bottom - fromRail;
        Put(point, new(leather.MidX, y), isFull ? SizeOnFull : 1);
    }

    /// <summary>Lies on a checker's outer rim.</summary>
    public void LieOnChecker(BoardTriangle point, int index)
    {
        var checker = BoardGeometry.CheckerAt(point.place, index);
        var isAtEdge = point.place is 1 or 24;
        Put(
            point,
            checker + new SKPoint(isAtEdge ? -Rim : Rim, BoardGeometry.IsTop(point.place) ? Rim : -Rim),
            SizeOnChecker
        );
    }

    public void SetState(InGameLandOnSpotIconState state)
    {
        if (_state == state)
            return;
        _state = state;
        Node.Get<Animator>()!.Play(Animations[state]);
    }

    private void Put(BoardTriangle point, SKPoint place, float size)
    {
        Node.WorldPosition = point.board.Node.ToWorld.MapPoint(place);
        Node.Scale = new(size, size);
    }
}
