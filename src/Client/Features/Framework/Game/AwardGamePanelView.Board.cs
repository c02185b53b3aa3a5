using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>What can be won on the board, and how it flies from there into the tray.</summary>
public partial class AwardGamePanelView
{
    /// <summary>Where the player has hit the opponent's checkers in this turn.</summary>
    private readonly List<SKPoint> _hits = [];

    private TrianglesIconsController? _triangleIcons;
    private FeatureMoveCheckersIconController? _moveCheckers;

    /// <summary>Whether items fly to the tray from the dice, and from the opponent's checkers that the player has hit.</summary>
    protected virtual bool showOnBoardEventComets => true;

    /// <summary>Lets what an event has brought fly into the tray, from where it happened.</summary>
    protected virtual void HandleEvents(AwardDataModel award)
    {
        switch (award.gameEvent)
        {
            case GameController.IN_GAME_EVENT_HIT_OPPONENT when showOnBoardEventComets:
                SendItems(_hits.Count > 0 ? _hits[^1] : OnBoard(BoardGeometry.Bar), award.awardedItemsAmount);
                break;
            case GameController.IN_GAME_EVENT_ROLL_DOUBLE
            or GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY
            or GameController.IN_GAME_EVENT_SUM_DICE when showOnBoardEventComets:
                if (award.gameEvent == GameController.IN_GAME_EVENT_SUM_DICE)
                    ShowSum(award);
                var dice = FindDice(award);
                for (var i = 0; i < dice.Length; i++)
                    SendItems(dice[i], Math.Max(1, (award.awardedItemsAmount + i) / dice.Length), isCertain: true);
                break;
            case GameController.IN_GAME_EVENT_LAND_ON_SPOT
            or GameController.IN_GAME_EVENT_LAND_ON_SPOT_SNL when _triangleIcons != null:
                SendTokens(_triangleIcons.DeliverIcons(award.goodsTrianglesPositions));
                break;
            case GameController.IN_GAME_EVENT_MOVE_CHECKER when _moveCheckers != null:
                SendTokens(_moveCheckers.DeliverIcons(award.moveCheckersCollectedThisTurn));
                break;
        }
    }

    /// <summary>Marks the points and checkers on which something can be won.</summary>
    protected virtual void CreateBoardIcons(Sprite icon)
    {
        DisposeBoardIcons();
        if (!IsLive || _awardModel is not { } award)
            return;
        if (Bg.V.game is { board.opening: { isOver: false } opening })
        {
            opening.WhenOver(() => CreateBoardIcons(icon));
            return;
        }
        if (award.goodsTrianglesPositions.Count > 0)
            _triangleIcons = new(award.goodsTrianglesPositions, CreateIcon);
        if (award.moveCheckersNotYetCollected.Count > 0)
            _moveCheckers = new(award.moveCheckersNotYetCollected, CreateIcon);

        InGameLandOnSpotIconView CreateIcon(Node parent)
        {
            var view = FindView("landOnSpotIcon").Create<InGameLandOnSpotIconView>(parent);
            view.Init(icon, hasBooster);
            return view;
        }
    }

    private void DisposeBoardIcons()
    {
        _triangleIcons?.Dispose();
        _moveCheckers?.Dispose();
        (_triangleIcons, _moveCheckers) = (null, null);
    }

    /// <summary>Lets tokens fly from the board into the tray, and marks any new points afterwards.</summary>
    private void SendTokens(IReadOnlyList<InGameLandOnSpotIconView> tokens)
    {
        if (tokens.Count == 0)
            OnLanded();
        foreach (var (index, token) in tokens.Index())
            InGamePanelParentView.Send(
                Node,
                new(token.icon!, token.Node.WorldCenter, _mainIcon.Node)
                {
                    Token = token.Node,
                    Landed = index == tokens.Count - 1 ? OnLanded : PlayPumpAnimationAndUpdatePanel,
                }
            );

        void OnLanded()
        {
            PlayPumpAnimationAndUpdatePanel();
            _triangleIcons?.CreateIconsOnBoard(_awardModel?.goodsTrianglesPositions ?? []);
        }
    }

    private void SendItems(SKPoint from, int count, bool isCertain = false)
    {
        if (_mainIcon.Sprite is { } icon)
            InGamePanelParentView.Send(
                Node,
                new(icon, from, _mainIcon.Node)
                {
                    // Several would look like as many of what only a full bar brings.
                    Count = onlyFullBarPays ? 1 : count,
                    IsCertain = isCertain,
                    Landed = PlayPumpAnimationAndUpdatePanel,
                }
            );
        else
            PlayPumpAnimationAndUpdatePanel();
    }

    /// <summary>
    /// The middles of the dice from which items fly: both of a double, the one with the lucky number, or else the first.
    /// </summary>
    private static SKPoint[] FindDice(AwardDataModel award)
    {
        var (first, second) = (Bg.M.game.dices.ElementAtOrDefault(0), Bg.M.game.dices.ElementAtOrDefault(1));
        var isLucky = award.gameEvent == GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY;
        int[] found =
            first == second ? [0, 1]
            : isLucky && second == award.luckyDieValue ? [1]
            : [0];
        return [.. found.Select(die => OnBoard(BoardGeometry.DieAt(die)))];
    }

    private void OnUserHitOpponent(object checker) => _hits.Add(((Component)checker).Node.WorldCenter);

    /// <summary>
    /// Shows what the sum of the player's dice has brought. The dice lie still by now, since the server's messages wait while they roll.
    /// </summary>
    private void ShowSum(AwardDataModel award)
    {
        // A player who comes back into the game may have rolled long ago.
        if (Bg.M.game is not { isPlayersTurn: true, dices.Count: > 0 })
            return;
        var sum = Bg.assets.content.Template("diceSum")!.Create<DiceSumIndicatorView>(Bg.V.gameEffectsLayer);
        sum.Node.WorldPosition = Bg.V.game!.dice.die1.Node.WorldCenter;
        sum.InitIndicator($"+{award.awardedItemsAmount}", _mainIcon.Sprite);
    }

    private static SKPoint OnBoard(SKRect box) => OnBoard(new SKPoint(box.MidX, box.MidY));

    private static SKPoint OnBoard(SKPoint place) => Bg.V.game!.board.Node.ToWorld.MapPoint(place);
}
