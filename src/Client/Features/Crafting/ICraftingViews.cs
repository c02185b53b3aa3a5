using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The slot machine on which the village's spins are spent.</summary>
public interface ISlotsView
{
    /// <summary>Whether the slot machine turns by itself, again and again.</summary>
    bool isAuto { get; }

    bool slotsInteractable { get; }

    bool IsSlotsSpinning { get; }

    /// <summary>Raised with the number of staked spins when the slot machine is turned.</summary>
    Signal<int> SpinPressed { get; }

    /// <summary>Raised with the prize of a turn of the slot machine when the player has seen it.</summary>
    Signal<QuillmarGood> onSpinEnd { get; }

    void TurnOnOffContainer(bool isOn);

    /// <summary>Turns the reels, which stop at the symbols that the server has drawn.</summary>
    void OnRoleRecieved(QuillmarGoodsList displayGoods, QuillmarGoodsList awardedGoods);

    int GetCurrentMultiplier();

    void UpdateCurrentMultiplierToMax();

    /// <summary>Sets whether the player can spin the slot machine.</summary>
    void SetInteractable(bool isInteractable);

    void SetAutoFalse();
}

/// <summary>An attack on somebody's village, from the choice of the target to the prize.</summary>
public interface IAttackViewHandler
{
    /// <summary>Raised each time a village to attack is shown.</summary>
    Signal OnAttack { get; }

    void SetAttackedBuildingIndex(int index);

    void OnAttackStarted(CraftingAttackedUserModel target);

    /// <summary>Shows the result of an attack.</summary>
    /// <param name="result">The result, as the server has sent it.</param>
    /// <param name="afterAttack">Creates the routine that leads home when the player has taken the prize.</param>
    void OnAttackEnded(CraftingAttackModel result, Func<IEnumerator> afterAttack);

    /// <summary>Hides the views that were shown for an attack.</summary>
    void TurnOnLoungeObjects();

    (bool IsFriend, bool IsRevenge) IsCurrentUserFriendOrRevenge();

    bool IsCurrentUserRevenge();
}

/// <summary>A raid: doors behind which somebody else's tokens lie.</summary>
public interface IRaidViewHandler
{
    Signal OnDoorOpen { get; }

    Signal OnRaidStart { get; }

    void ShowView();

    void HideView();

    void OnRaidRecieved(CraftingRaidModel raid);

    /// <summary>The seconds to wait before the doors of a raid are shown.</summary>
    float GetRaidTransitionAnimTime();

    Node GetGridContainer();

    string GetCurrentRaidedUserName();
}

/// <summary>The list of what other players have done to the village.</summary>
public interface ICraftingNewsFeed
{
    void ShowView();

    void HideView();

    void SetNews();
}

/// <summary>Tells the player that somebody has just attacked or raided the village.</summary>
public interface ICraftingVillageAttackedPopup
{
    void Show(NewsFeedModel news);
}

/// <summary>The map with all villages of the plan.</summary>
public interface ICraftingMap
{
    void ShowView();

    void HideView();

    /// <summary>Shows on the map that the village is finished, and the way to the next one if there is one.</summary>
    IEnumerator PlayNavigationAnimations();
}

/// <summary>Clouds that cover the village while another one is laid out.</summary>
public interface INavigationOverlay
{
    /// <summary>Whether clouds cover the village, or a part of it while they come or go.</summary>
    bool isClosed { get; }

    IEnumerator FadeIn();

    IEnumerator FadeOut();

    IEnumerator FadeInSpaceship();

    IEnumerator FadeOutSpaceship();
}

/// <summary>The land on which the buildings stand.</summary>
public interface IVillageBackground
{
    void LoadBackground();

    IReadOnlyList<Node> GetBuildingAnchors();
}

/// <summary>The buildings of the village on show.</summary>
public interface IBuildingGroup
{
    void CreateBuildings();

    IEnumerator UpgradeBuilding(int index);

    void DowngradeBuilding(int index, bool anim);

    void PlayBuildingShielded(int index);

    IReadOnlyList<Node> GetBuildingsButtonAnchors();
}

/// <summary>The signs at the buildings, with their stars, their prices and their buttons.</summary>
public interface IBuildingDialogGroup
{
    bool dialogsAreOpen { get; }

    void CreateViews();

    void ShowPanels();

    void HidePanels();

    void ShowBuildButtons();

    void HideBuildButtons();

    void ShowPanel(int index);

    void HidePanel(int index);

    void UpdatePanel(int index);

    void ShowBuildButton(int index);

    void HideBuildButton(int index);

    bool IsPanelHidden(int index);

    void SetDialogsDamagedUserAvatar();

    void SetDialogDamagedUserAvatar(int index);

    void SetAttackButtonsActive();

    void SetAttackButtonsInactive();

    IEnumerator TurnOnBuildingDialougeWithDelay(int index);

    Node? GetCraftingBuildingDialogView(int index);
}

/// <summary>The list of all buildings of the village, with the prices of their next levels.</summary>
public interface IStoreCardGroup
{
    void ShowView();

    void HideView();

    void UpdateCard(CraftingBuildingModel model, int buildingIndex);
}

/// <summary>The bar that shows how much of the village is built.</summary>
public interface ITierProgressBar
{
    IEnumerator UpdateProgressBarView(bool animate, (int Constructed, int Damaged) points);
}

/// <summary>Fades the signs and buttons on the village, to make room for a prize.</summary>
public interface ILoungeFade
{
    IEnumerator FadeOut();

    IEnumerator FadeIn();
}

/// <summary>A view that the player can open over the village.</summary>
public interface IOverVillage
{
    bool isOn { get; }

    void HideView();

    /// <summary>Closes the view, if the player may close it now.</summary>
    /// <returns>False when it isn't open.</returns>
    bool TryPutAway()
    {
        var wasOn = isOn;
        HideView();
        return wasOn;
    }
}
