using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The machine that spins are spent on.</summary>
public interface ISlotsView
{
    /// <summary>It spins by itself.</summary>
    bool isAuto { get; }

    bool slotsInteractable { get; }

    bool IsSlotsSpinning { get; }

    /// <summary>The player spins; with the spins that he stakes.</summary>
    Signal<int> SpinPressed { get; }

    /// <summary>The prize was seen.</summary>
    Signal<QuillmarGood> onSpinEnd { get; }

    void TurnOnOffContainer(bool isOn);

    /// <summary>Spins to what the server has decided.</summary>
    void OnRoleRecieved(QuillmarGoodsList displayGoods, QuillmarGoodsList awardedGoods);

    int GetCurrentMultiplier();

    void UpdateCurrentMultiplierToMax();

    /// <summary>Given when a spin, an attack or a raid got no answer: whatever waits for one ends.</summary>
    void SetInteractable(bool isInteractable);

    void SetAutoFalse();
}

/// <summary>An attack on somebody's village, from the choice of the target to the prize.</summary>
public interface IAttackViewHandler
{
    /// <summary>Each time a target is shown.</summary>
    Signal OnAttack { get; }

    void SetAttackedBuildingIndex(int index);

    void OnAttackStarted(CraftingAttackedUserModel target);

    /// <param name="result">What the server has decided.</param>
    /// <param name="afterAttack">Makes the routine that leads home, for when the prize was taken.</param>
    void OnAttackEnded(CraftingAttackModel result, Func<IEnumerator> afterAttack);

    /// <summary>The player is at home again, perhaps in the middle of an attack.</summary>
    void TurnOnLoungeObjects();

    (bool IsFriend, bool IsRevenge) IsCurrentUserFriendOrRevenge();

    bool IsCurrentUserRevenge();
}

/// <summary>Doors behind which tokens of somebody else lie.</summary>
public interface IRaidViewHandler
{
    Signal OnDoorOpen { get; }

    Signal OnRaidStart { get; }

    void ShowView();

    void HideView();

    void OnRaidRecieved(CraftingRaidModel raid);

    /// <summary>Seconds until the raid has covered the lounge.</summary>
    float GetRaidTransitionAnimTime();

    Node GetGridContainer();

    string GetCurrentRaidedUserName();
}

/// <summary>What others have done to the village.</summary>
public interface ICraftingNewsFeed
{
    void ShowView();

    void HideView();

    void SetNews();
}

/// <summary>Says that somebody attacks or raids the village right now.</summary>
public interface ICraftingVillageAttackedPopup
{
    void Show(NewsFeedModel news);
}

/// <summary>All villages of the plan.</summary>
public interface ICraftingMap
{
    void ShowView();

    void HideView();

    /// <summary>Leads from the village that is done to the next one.</summary>
    IEnumerator PlayNavigationAnimations();
}

/// <summary>Covers the lounge while another village is laid out. It goes by itself when that is done.</summary>
public interface INavigationOverlay
{
    IEnumerator FadeIn();

    IEnumerator FadeOut();

    IEnumerator FadeInSpaceship();

    IEnumerator FadeOutSpaceship();
}

/// <summary>What the buildings stand on.</summary>
public interface IVillageBackground
{
    void LoadBackground();

    IReadOnlyList<Node> GetBuildingAnchors();
}

/// <summary>The buildings themselves.</summary>
public interface IBuildingGroup
{
    void CreateBuildings();

    IEnumerator UpgradeBuilding(int index);

    void DowngradeBuilding(int index, bool anim);

    void PlayBuildingShielded(int index);

    IReadOnlyList<Node> GetBuildingsButtonAnchors();
}

/// <summary>What stands over each building: its stars, its price and its button.</summary>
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

/// <summary>All buildings of the village side by side, with what their next steps cost.</summary>
public interface IStoreCardGroup
{
    void ShowView();

    void HideView();

    void UpdateCard(CraftingBuildingModel model, int buildingIndex);
}

/// <summary>How much of the village stands.</summary>
public interface ITierProgressBar
{
    IEnumerator UpdateProgressBarView(bool animate, (int Constructed, int Damaged) points);
}

/// <summary>Whatever lies on the village and steps back for a prize.</summary>
public interface ILoungeFade
{
    IEnumerator FadeOut();

    IEnumerator FadeIn();
}

/// <summary>Something that the player has opened over the village.</summary>
public interface IOverVillage
{
    /// <returns>False when it isn't open.</returns>
    bool TryPutAway();
}
