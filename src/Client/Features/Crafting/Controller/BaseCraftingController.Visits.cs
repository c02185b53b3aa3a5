using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The part of the village's controller that leads through attacks and raids: those by the player, and those on the player's
/// village. The lounge is held on the way, until another village is laid out. The doors of a raid can be opened all the same.
/// </summary>
public abstract partial class BaseCraftingController
{
    private const float Pause = 0.5f;

    /// <summary>The buildings of the village that the player is attacking; null without an attack.</summary>
    private List<CraftingBuildingModel>? _visitedBuildings;

    /// <summary>Begins an attack on somebody whom the server chooses.</summary>
    public void CollectAttackedUserCommand()
    {
        Hold("the way to somebody");
        comms.SendGetAttackedUserCommand();
    }

    /// <summary>Aims the attack at somebody else, whom the player has chosen from a list.</summary>
    public void CollectAttackedUserWithIDCommand(long userId)
    {
        Hold("the way to somebody else");
        comms.SendGetAttackedUserWithIDCommand(userId);
    }

    /// <summary>Called when the server has told whose village can be attacked: leads the player there.</summary>
    public void OnCollectAttackedUserCommandReceived(CraftingAttackedUserModel target)
    {
        attackedUserModel = target;
        Travel(AttackRoutine(target));
    }

    public void OnBuildingAttacked(int index)
    {
        if (!isInteractable)
            return;
        Hold("an attack");
        GetAttackViewHandler()?.SetAttackedBuildingIndex(index);
        comms.SendAttackCommand(index);
    }

    public virtual void OnCollectAttackCommandReceived(CraftingAttackModel result)
    {
        UpdateTokenBalance(result.craftingTokenBalance);
        GetDialogGroupView()?.SetAttackButtonsInactive();
        if (GetAttackViewHandler() is { } attack)
            attack.OnAttackEnded(result, AfterAttackRoutine);
        else
            Travel(AfterAttackRoutine());
    }

    public void CollectRaidCommand()
    {
        Hold("a raid");
        comms.SendRaidCommand();
    }

    public void OnRaidCommandReceived(CraftingRaidModel raid) => Travel(RaidRoutine(raid));

    /// <summary>Called when the player has taken what a raid has brought: leads the player home.</summary>
    public void OnCollectRaidCommandReceived() => Travel(AfterRaidRoutine());

    /// <summary>
    /// Called when somebody has just attacked or raided the village: shows it in the lounge, or when the lounge next opens.
    /// </summary>
    public void OnCollectVillageAttackedCommandReceived(VillageAttackedModel attacked)
    {
        var news = attacked.model;
        if (activePlan is { } plan && news is { isAttack: true, wasShielded: false })
            plan.isTierDamaged = true;
        onVillageAttacked.Raise();
        if (!isLoungeOpen || progress is not { } known)
            return;
        (known.newsFeedModels ??= []).Insert(0, news);
        GetSubView<ICraftingNewsFeed>()?.SetNews();
        GetSubView<ICraftingVillageAttackedPopup>()?.Show(news);
        if (!news.isAttack)
            LoseTokens(news.raidTokens);
        else if (outOfVillage || tierState != CraftingProgressModel.STATE_PLAYING)
            return;
        else if (news.wasShielded)
            LoseShield();
        else
            Damage(news);
    }

    private void LoseTokens(long tokens)
    {
        AddTokens(-Math.Min(craftingTokensCount, tokens));
        // The slot machine still turns, and shows the balance of its result when it stops.
        if (slotsModel is { } turning)
            turning.craftingTokenBalance = Math.Max(0, turning.craftingTokenBalance - tokens);
    }

    private void LoseShield()
    {
        AddShields(-Math.Min(shieldsAmount, 1));
        if (slotsModel is { } turning)
            turning.shieldsBalance = Math.Max(0, turning.shieldsBalance - 1);
    }

    private void Damage(NewsFeedModel news)
    {
        if (progress?.buildings?.ElementAtOrDefault(news.BuildingIndex) is not { } building)
            return;
        building.currentLevel = news.BuildingCurrentLevel;
        building.cost = news.BuildingCost;
        building.state = CraftingBuildingModel.BUILDING_STATE_DAMAGED;
        building.damagingUser = news.user;
        GetBuildingGroup()?.DowngradeBuilding(news.BuildingIndex, anim: false);
        if (GetDialogGroupView() is { } dialogs)
        {
            dialogs.SetDialogDamagedUserAvatar(news.BuildingIndex);
            if (dialogs.dialogsAreOpen)
                dialogs.ShowPanel(news.BuildingIndex);
            else
                dialogs.UpdatePanel(news.BuildingIndex);
        }
        baseFeature.StartRoutine(UpdateProgressBar());
        // The player can now afford other buildings, though the balance is the same.
        onCraftingItemCountChanged.Raise();
    }

    private IEnumerator AttackRoutine(CraftingAttackedUserModel target)
    {
        if (GetSubView<INavigationOverlay>() is { } cover)
            yield return cover.FadeInSpaceship();
        FeatureSkin? found = null;
        var isLoading = true;
        AsyncLoadTierSkin(target.userTierBundlePath).Done(skin => (found, isLoading) = (skin, false));
        yield return Wait.While(() => isLoading);
        (outOfVillage, _visitedBuildings, tierSkin) = (true, target.userBuildings, found ?? tierSkin);
        ShowTier();
        GetAttackViewHandler()?.OnAttackStarted(target);
        if (GetDialogGroupView() is not { } dialogs)
            yield break;
        dialogs.HidePanels();
        dialogs.HideBuildButtons();
        dialogs.SetAttackButtonsActive();
    }

    private IEnumerator AfterAttackRoutine()
    {
        yield return FadeInNavigaitonScreenRoutine();
        yield return Wait.Seconds(2 * Pause);
        comms.SendGetProgressCommand();
    }

    private IEnumerator RaidRoutine(CraftingRaidModel raid)
    {
        if (GetRaidViewHandler() is { } view)
            yield return Wait.Seconds(view.GetRaidTransitionAnimTime());
        outOfVillage = true;
        // The balance in the slot machine's result doesn't contain the raid's loot, so it has to be set first.
        UpdateBalances();
        UpdateTokenBalance(raid.craftingTokenBalance);
        if (GetRaidViewHandler() is { } doors)
            doors.OnRaidRecieved(raid);
        else
            yield return AfterRaidRoutine();
    }

    private IEnumerator AfterRaidRoutine()
    {
        yield return Wait.Seconds(Pause);
        LeaveRaid();
        yield return Wait.Seconds(Pause);
        yield return FadeInNavigaitonScreenRoutine();
        yield return Wait.Seconds(Pause);
        comms.SendGetProgressCommand();
    }

    private void LeaveRaid()
    {
        GetRaidViewHandler()?.HideView();
        outOfVillage = false;
    }

    /// <summary>Ends an attack or a raid at whatever step it is, and returns to the player's own village.</summary>
    private void ReturnHome()
    {
        StopTravelling();
        LeaveRaid();
        if (_visitedBuildings == null)
            return;
        _visitedBuildings = null;
        GetAttackViewHandler()?.TurnOnLoungeObjects();
    }
}
