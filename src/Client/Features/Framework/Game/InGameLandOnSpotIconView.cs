using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>Whether a token on the board can still be won.</summary>
public enum InGameLandOnSpotIconState
{
    /// <summary>The token can be won.</summary>
    enable = 0,

    /// <summary>The opponent holds the token's point.</summary>
    disable = 1,

    /// <summary>The player has won the token with a step of this turn.</summary>
    readyForDelivery = 2,

    /// <summary>None of the player's checkers still has to pass the token's point.</summary>
    outOfReach = 3,
}

/// <summary>A token on the board: something that can be won on a point, or with a checker.</summary>
public sealed class InGameLandOnSpotIconView : Component
{
    /// <summary>The distance from the board's rail to a token in a point's tip.</summary>
    private const float Tip = 268;

    /// <summary>The distance from the board's rail to a token on the rim of a stack's fifth checker.</summary>
    private const float Full = 291;

    private const float SizeOnFull = 0.75f;
    private const float SizeOnChecker = 19 / 24f;

    /// <summary>The distance between two tokens at one tip.</summary>
    private const float Beside = 36;

    /// <summary>The distance from a checker's middle to a token on its rim, both across and down.</summary>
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

    /// <summary>Whether the token takes the usual place of its point, so that others have to lie beside it.</summary>
    public bool isInTip { get; private set; }

    public void Init(Sprite icon, bool isBoosted)
    {
        _icon.Sprite = icon;
        _booster.Active = isBoosted;
    }

    /// <summary>Lays the token into the point's tip, or onto the rim of the last checker when the stack is full.</summary>
    /// <param name="isAside">Whether another token lies there already.</param>
    public void LieOn(BoardTriangle point, bool isAside = false)
    {
        var isFull = point.checkerCount >= BoardGeometry.StackHeight;
        // Words can be written between the tips, so a second token lies on the leather, unless a checker is in its way.
        var aside = point.checkerCount < BoardGeometry.StackHeight - 1 ? -Beside : Beside;
        var fromRail = (isFull ? Full : Tip) + (isAside ? aside : 0);
        var leather = BoardGeometry.PointBox(point.place);
        var y = BoardGeometry.IsTop(point.place) ? leather.Top + fromRail : leather.Bottom - fromRail;
        isInTip = !isAside;
        Put(point, new(leather.MidX, y), isFull ? SizeOnFull : 1);
    }

    /// <summary>Lays the token on a checker's rim.</summary>
    public void LieOnChecker(BoardTriangle point, int index)
    {
        var checker = BoardGeometry.CheckerAt(point.place, index);
        var isAtEdge = point.place is 1 or 24;
        isInTip = false;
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
