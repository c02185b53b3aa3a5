using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The part of the village's controller that builds and repairs, and collects the prizes of complete villages and of the plan.
/// </summary>
public abstract partial class BaseCraftingController
{
    private const float AfterUpgrade = 0.5f;

    /// <summary>
    /// Lays out the village that is to be shown, and lets the lounge accept input. Does nothing while the lounge is closed.
    /// </summary>
    public void LoadVillage()
    {
        if (!isLoungeOpen)
            return;
        GetSubView<IVillageBackground>()?.LoadBackground();
        GetBuildingGroup()?.CreateBuildings();
        GetDialogGroupView()?.CreateViews();
        FadeInUI();
        Free();
    }

    /// <summary>
    /// Called for a click on a building's button: builds or repairs it, or only shows the signs with the prices if they are
    /// hidden.
    /// </summary>
    public void OnBuildingClicked(int index)
    {
        if (!isInteractable || GetDialogGroupView() is not { } dialogs)
            return;
        if (!dialogs.dialogsAreOpen || dialogs.IsPanelHidden(index))
            dialogs.ShowPanels();
        else
            ModifyBuilding(index);
    }

    /// <summary>Builds or repairs a building, or shows a player with too few tokens how to get some.</summary>
    public void ModifyBuilding(int index)
    {
        if (!isInteractable || GetBuildingModel(index) is not { } building)
            return;
        if (craftingTokensCount < building.cost)
            OnTokensMissing(building.cost - craftingTokensCount);
        else if (building.currentLevel < building.maxLevel)
            Hold("a building", comms.SendModifyBuildingCommand(index));
    }

    public void OnModifyBuildingCommandReceived(CraftingModifyBuildingModel built)
    {
        if (progress is not { buildings: { } buildings } known || built.buildingIndex >= buildings.Count)
            return;
        // A repaired level has paid its prize before.
        var won = buildings[built.buildingIndex].reachedLevel < built.building.reachedLevel;
        // The server's balance contains what the turning slot machine has won, but the player hasn't seen that yet.
        var unseen = slotsModel?.awardedPrizes.Goods.OfType<GoodCraftingTokens>().Sum(tokens => tokens.Quantity) ?? 0;
        if (isLoungeOpen)
        {
            // The views that count what the player can build next do so when the balance changes.
            buildings[built.buildingIndex] = built.building;
            UpdateTokenBalance(built.craftingTokensBalance - unseen);
        }
        // The server's balance doesn't contain the prize. It is added now, since the animations may be broken off.
        if (won && GetUpgradeGoods(built.building) is { } prize)
            baseFeature.UpdateGoods(prize);
        // A closed lounge asks for the village's new state when it opens again.
        if (!isLoungeOpen)
            return;
        if (known.tierState != built.tierState)
        {
            known.tierState = built.tierState;
            onTierStateChanged.Raise();
        }
        // The slot machine is still turning, and this balance is newer than that of its result.
        if (slotsModel is { } turning)
            turning.craftingTokenBalance = craftingTokensCount + unseen;
        UpdateTierDamaged();
        _rise = baseFeature.StartRoutine(
            ModifyBuildingRoutine(
                built.buildingIndex,
                completesVillage: built.tierState == CraftingProgressModel.STATE_COMPLETE
            )
        );
    }

    /// <summary>Asks for the prize of the village.</summary>
    public void CollectTier(int tierIndex)
    {
        Hold("the prize of the village");
        comms.SendCollectTierCommand(tierIndex);
    }

    /// <summary>Asks for the prize of the plan.</summary>
    public void CollectPlan()
    {
        Hold("the prize of the plan");
        comms.SendCollectPlanCommand();
    }

    public void OnCollectTierCommandReceived(CraftingCollectTierJackpotModel collected)
    {
        if (progress is not { } known)
            return;
        known.planState = collected.planState;
        known.tierState = CraftingProgressModel.STATE_PLAYING;
        Travel(CollectTierRoutine(collected));
    }

    public void OnCollectPlanCommandReceived(CraftingCollectPlanJackpotModel collected)
    {
        if (progress is { } known)
            known.planState = collected.planState;
        Travel(CollectPlanRoutine(collected));
    }

    /// <summary>Shows a new or repaired level of a building, and then the village's prize if this was the last level.</summary>
    private IEnumerator ModifyBuildingRoutine(int index, bool completesVillage)
    {
        if (GetDialogGroupView() is { } dialogs)
        {
            dialogs.HidePanel(index);
            dialogs.HideBuildButton(index);
            dialogs.SetDialogDamagedUserAvatar(index);
            baseFeature.StartRoutine(dialogs.TurnOnBuildingDialougeWithDelay(index));
        }
        if (GetBuildingGroup() is { } group)
            yield return group.UpgradeBuilding(index);
        yield return UpdateProgressBar();
        yield return Wait.Seconds(AfterUpgrade);
        if (!completesVillage)
            yield break;
        // The slot machine may still bring an attack or a raid. The prize is then shown after the player has returned.
        var machine = GetSubView<ISlotsView>();
        machine?.SetAutoFalse();
        yield return Wait.Until(() => _stake == 0 && machine is not { IsSlotsSpinning: true });
        // What the machine has brought may be explained first.
        yield return Wait.Until(() => isInteractable || outOfVillage);
        if (isInteractable && !outOfVillage)
            ShowPrize(GetSubView<ITierCollector>());
    }

    /// <summary>Called when the player has too few tokens for a building: opens the slot machine, which can bring some.</summary>
    protected virtual void OnTokensMissing(long count)
    {
        OpenSlots();
        if (spinBalance == 0)
            OpenCraftingSpinsPurchasePopup();
    }

    private IEnumerator UpdateProgressBar()
    {
        if (GetTierProgressBar() is { } bar)
            yield return bar.UpdateProgressBarView(animate: true, GetProgressPoints());
    }

    private IEnumerator CollectTierRoutine(CraftingCollectTierJackpotModel collected)
    {
        // The news or the list of buildings would otherwise hide the way on the map.
        foreach (var opened in popup?.Node.FindAll<IOverVillage>() ?? [])
            if (opened is not ICraftingMap)
                opened.HideView();
        yield return Collect(GetSubView<ITierCollector>(), collected.tiersJackpot);
        if (planState == CraftingProgressModel.STATE_COMPLETE)
        {
            if (GetSubView<ICraftingMap>() is { } map)
                yield return map.PlayNavigationAnimations();
            Free();
            ShowPrize(GetSubView<IPlanCollector>());
            yield break;
        }
        outOfVillage = true;
        if (GetSubView<ICraftingMap>() is { } way)
            yield return way.PlayNavigationAnimations();
        comms.SendGetProgressCommand();
    }

    private IEnumerator CollectPlanRoutine(CraftingCollectPlanJackpotModel collected)
    {
        yield return Collect(GetSubView<IPlanCollector>(), collected.planJackpot);
        yield return FadeInNavigaitonScreenRoutine();
        GetSubView<ICraftingMap>()?.HideView();
        if (collected.planState == CraftingProgressModel.STATE_NEXT)
        {
            // After the plan's end, the lounge closes by itself as soon as it is free.
            if (isTimeUp)
                Free();
            // When the plan comes, the open lounge asks for the progress by itself.
            else
                comms.SendGetPlanCommand();
            yield break;
        }
        if (activePlan is { } plan)
            plan.planJackpot = null;
        comms.SendGetProgressCommand();
    }

    /// <summary>Pays a prize. Without a view that shows it, its goods are counted at once.</summary>
    private IEnumerator Collect(IGoodsCollector? collector, QuillmarGoodsList? goods)
    {
        if (collector != null)
            yield return collector.CollectionRoutine();
        else if (goods != null)
            baseFeature.UpdateGoods(goods);
        FadeInUI();
    }

    private void ShowPrize(IGoodsCollector? collector)
    {
        if (collector?.ShowPopup() != true)
            return;
        CloseSlots();
        FadeOutUI();
    }

    private IEnumerator FadeInNavigaitonScreenRoutine()
    {
        if (GetSubView<INavigationOverlay>() is { } cover)
            yield return cover.FadeIn();
    }
}
