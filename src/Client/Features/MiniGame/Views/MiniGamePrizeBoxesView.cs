using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>The chests of a stage: the player chooses one, then all of them show what was in them.</summary>
public sealed class MiniGamePrizeBoxesView : LoungeModule<MiniGamesController>, IMiniGamePrizeBoxes
{
    private const int MostBoxes = 4;

    /// <summary>Seconds.</summary>
    private const float AppearanceTime = 0.5f;
    private const float _afterAllChestsOpenedPauseDuration = 0.8f;

    private readonly List<MiniGamePrizeBox> _boxes = [];

    [FromView]
    private readonly Node _boxesContainer = null!;

    private QuillmarGoodsList? _shown;
    private MiniGamePrizeBox? _selectedBox;

    public IEnumerator OpenBoxes()
    {
        var game = controller.game!;
        var selected = _selectedBox ?? _boxes[0];
        var chosen = game.nextStageWonGoods;
        yield return selected.ShowBox(chosen, isSelected: true, game.isLastStage);
        controller.onDialogueEvent.Raise(MiniGameDialogueView.Tap);
        controller.onDialogueEvent.Raise(MiniGameDialogueView.ChestOpened);
        if (!chosen.IsFakeFailItem())
        {
            foreach (var (box, goods) in _boxes.Where(box => box != selected).Zip(game.nextStageOtherGoods))
                yield return box.ShowBox(goods, isSelected: false, isJackpot: false);
            yield return Wait.Seconds(_afterAllChestsOpenedPauseDuration);
            var taken = chosen.IsCollectAllItem() ? _boxes : [selected];
            foreach (var box in taken)
                services.StartRoutine(box.AddToInventory(controller.GetSubView<MiniGameGoodsInventory>()!.Node));
            yield return Wait.Seconds(MiniGamePrizeBox.FlightTime);
            Clear();
        }
    }

    protected override void OnModel()
    {
        Listen(controller.onGameChanged, UpdateState);
        UpdateState();
    }

    private void UpdateState()
    {
        if (controller.game is not { } game || !controller.isInteractable)
            return;
        if (!game.isUnderWay)
            ShowClosed();
        else if (game.state == MiniGameModel.STATE_RUNNING && game.nextStageWonGoods != _shown)
            ShowBoxes(game);
    }

    /// <summary>Before a run they are only seen.</summary>
    private void ShowClosed()
    {
        if (_boxes.Count > 0 && _shown == null)
            return;
        Clear();
        for (var i = 0; i < MostBoxes; i++)
            AddBox(i).SetUsable(false);
    }

    private void ShowBoxes(MiniGameModel game)
    {
        Clear();
        _shown = game.nextStageWonGoods;
        var count = Math.Min(MostBoxes, 1 + game.nextStageOtherGoods.Count);
        for (var i = 0; i < count; i++)
            AddBox(i);
        services.StartRoutine(Announce());
    }

    private MiniGamePrizeBox AddBox(int index)
    {
        var box = controller.skin!.viewTemplates["chest"].Create<MiniGamePrizeBox>(_boxesContainer);
        box.Init(controller, SelectBox, 0.06 * index);
        _boxes.Add(box);
        return box;
    }

    private IEnumerator Announce()
    {
        yield return Wait.Seconds(AppearanceTime);
        controller.onDialogueEvent.Raise(MiniGameDialogueView.ChestsAppear);
    }

    private void SelectBox(MiniGamePrizeBox box)
    {
        if (!controller.isInteractable)
            return;
        _selectedBox = box;
        services.PlaySound("button");
        controller.SendUserAction(MiniGameModel.UserAction.PLAY_NEXT_STAGE);
    }

    private void Clear()
    {
        _boxesContainer.DestroyChildren();
        _boxes.Clear();
        (_selectedBox, _shown) = (null, null);
    }
}
