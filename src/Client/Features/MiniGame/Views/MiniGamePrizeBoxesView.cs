using System.Collections;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>The chests of a stage, of which the player chooses one.</summary>
public sealed class MiniGamePrizeBoxesView : MiniGameModule
{
    private const int MostBoxes = 4;

    /// <summary>The seconds from the appearance of new chests to the narrator's line about them.</summary>
    private const float AppearanceTime = 0.5f;
    private const double BetweenBoxes = 0.06;
    private const float _afterAllChestsOpenedPauseDuration = 0.8f;

    private readonly List<MiniGamePrizeBox> _boxes = [];

    [FromView]
    private readonly Node _boxesContainer = null!;

    /// <summary>The things that lie in the sand while no run is under way.</summary>
    [FromView]
    private readonly Node _visitors = null!;

    private MiniGamePrizeBox? _selectedBox;
    private bool _areBuried;

    /// <summary>
    /// Opens the chosen chest. If it doesn't end the run, the others open, too, and what the player has won flies to the earlier
    /// prizes.
    /// </summary>
    public IEnumerator OpenBoxes()
    {
        // If the server has sent the progress meanwhile, the chests are new, and none of them is chosen.
        if ((_selectedBox ?? _boxes.FirstOrDefault()) is not { } selected)
            yield break;
        var chosen = model.nextStageWonGoods;
        yield return selected.ShowBox(chosen, isSelected: true, model.isLastStage);
        model.onChestOpened.Raise();
        if (chosen.IsFakeFailItem())
            yield break;
        foreach (var (box, goods) in _boxes.Where(box => box != selected).Zip(model.nextStageOtherGoods))
            yield return box.ShowBox(goods, isSelected: false, isJackpot: false);
        yield return Wait.Seconds(_afterAllChestsOpenedPauseDuration);
        // The last chest shows the treasure, which is collected in a view of its own.
        if (!model.isLastStage)
        {
            foreach (var box in chosen.IsCollectAllItem() ? _boxes : [selected])
                services.StartRoutine(box.AddToInventory(controller.GetSubView<MiniGameGoodsInventory>()!.Node));
            yield return Wait.Seconds(MiniGamePrizeBox.FlightTime);
        }
        Clear();
    }

    protected override void OnGame()
    {
        Follow(model.onGoodsChanged, UpdateState);
        UpdateState();
    }

    private void UpdateState()
    {
        _visitors.Active = !model.isUnderWay;
        if (!model.isUnderWay)
            ShowClosed();
        else if (model.state == MiniGameModel.STATE_RUNNING)
            ShowBoxes();
    }

    /// <summary>Buries the chests in the sand, where they stay until a run begins.</summary>
    private void ShowClosed()
    {
        if (_areBuried)
            return;
        var isAfterRun = _boxes.Count > 0;
        Clear();
        _areBuried = true;
        for (var i = 0; i < MostBoxes; i++)
            AddBox().Bury(isAfterRun ? BetweenBoxes * i : null);
    }

    private void ShowBoxes()
    {
        Clear();
        var count = Math.Min(MostBoxes, 1 + model.nextStageOtherGoods.Count);
        for (var i = 0; i < count; i++)
            AddBox().Rise(BetweenBoxes * i);
        services.StartRoutine(Announce(model));
    }

    private MiniGamePrizeBox AddBox()
    {
        var box = controller.skin!.viewTemplates["chest"].Create<MiniGamePrizeBox>(_boxesContainer);
        box.Init(controller, SelectBox);
        _boxes.Add(box);
        return box;
    }

    private static IEnumerator Announce(MiniGameModel shown)
    {
        yield return Wait.Seconds(AppearanceTime);
        shown.onChestsAppear.Raise();
    }

    private void SelectBox(MiniGamePrizeBox box)
    {
        if (!controller.isInteractable)
            return;
        _selectedBox = box;
        services.PlaySound("button");
        controller.SendUserAction(MiniGameModel.UserAction.PLAY_NEXT_STAGE);
        model.onChestClicked.Raise();
    }

    private void Clear()
    {
        _boxesContainer.DestroyChildren();
        _boxes.Clear();
        _selectedBox = null;
        _areBuried = false;
    }
}
