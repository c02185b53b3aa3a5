/*
 * Runs a raid from the server's result to the prize dialog. OnRaidRecieved resets the state and
 * builds nine shut doors; each accepted click goes through OnDoorClick to Choose, which opens the
 * door and asks the RaidPrizeGiver whether the winning kind has turned up three times. If so,
 * EndRaid plays the finale, opens the remaining doors and shows the dialog. Treasure numbers 0, 1
 * and 2 are shared by the giver, doors, sounds and side panels, so their order must agree.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// A raid: nine doors in somebody's cellar. Behind them lie three kinds of treasure, and the kind that the player finds three
/// times is won.
/// </summary>
public sealed class RaidViewHandler : LoungeModule<BaseCraftingController>, IRaidViewHandler
{
    private const int Doors = 9;
    private const int Small = 0;
    private const int Medium = 1;
    private const float TransitionTime = 0.3f;
    private const float OpenTime = 0.25f;
    private const float Pause = 1;

    private static readonly string[] PrizeSounds =
    [
        "Crafting_Slots_Raid_Silver",
        "Crafting_Slots_Raid_Diamond",
        "Crafting_Slots_Raid_Crown",
    ];

    [FromView]
    private readonly Node _container = null!,
        _gridParent = null!,
        _grid = null!,
        _winTitles = null!;

    [FromView]
    private readonly SidePanelPrizeList _smallPrizes = null!,
        _mediumPrizes = null!,
        _largePrizes = null!;

    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    [FromView]
    private readonly Label _userName = null!,
        _multiplierTxt = null!,
        _smallPrizeAmountText = null!,
        _mediumPrizeAmountText = null!,
        _grandPrizeAmountText = null!;

    [FromView]
    private readonly Template _door = null!;

    [FromView]
    private readonly RaidPrizeDialog _prizeDialog = null!;

    private List<RaidElement> _doors = [];
    private RaidPrizeGiver _prizeGiver = new(0, Random.Shared);
    private CraftingRaidModel _raid = new();
    private int _winningIndex;
    /// <summary>
    /// Blocks clicks while a door opens. After the winning door it stays true through the finale,
    /// until the next raid resets it.
    /// </summary>
    private bool _isOpening;

    public Signal OnDoorOpen { get; } = new();

    public Signal OnRaidStart { get; } = new();

    /// <summary>
    /// Indexed by treasure number, so the order must stay small, medium, large. The array is built
    /// at first use and then kept, so the view's fields must be filled by then.
    /// </summary>
    private SidePanelPrizeList[] SidePanels => field ??= [_smallPrizes, _mediumPrizes, _largePrizes];

    public float GetRaidTransitionAnimTime() => TransitionTime;

    public Node GetGridContainer() => _gridParent;

    public string GetCurrentRaidedUserName() => _raid.UserModel.userName;

    public void ShowView()
    {
        _container.Active = true;
        Node.Get<Animator>()!.Play("Enter");
    }

    public void HideView()
    {
        _prizeDialog.HideView();
        foreach (var title in _winTitles.Children)
            title.Active = false;
        _container.Active = false;
    }

    public void OnRaidRecieved(CraftingRaidModel raid)
    {
        _raid = raid;
        // An unknown prize counts as the smallest one, since the raid has to end.
        _winningIndex = raid.awardedGoods.GetFirstGood() is { ID: >= 0 and < 3 } prize ? prize.ID : 0;
        // A new giver starts with zero counts and no match. It must be in place before ShowCounts
        // below, which reads those counts and so also clears the marks of the previous raid from
        // the side panels.
        _prizeGiver = new(_winningIndex, Random.Shared);
        _isOpening = false;
        _userAvatar.SetUser(raid.UserModel, _userName);
        _multiplierTxt.Text = $"X{controller.lastMultiplierUsed}";
        ShowAmount(_grandPrizeAmountText, raid.grandGoods.GetFirstGood());
        ShowAmount(_mediumPrizeAmountText, raid.grandGoods.Goods.Find(prize => prize.ID == Medium));
        ShowAmount(_smallPrizeAmountText, raid.grandGoods.Goods.Find(prize => prize.ID == Small));
        ShowView();
        ShowCounts();
        _grid.DestroyChildren();
        _doors = [.. Enumerable.Range(0, Doors).Select(_ => _door.Create<RaidElement>(_grid))];
        foreach (var door in _doors)
            door.onClick.Add(() => OnDoorClick(door));
        OnRaidStart.Raise();
    }

    protected override void OnModel() => HideView();

    /// <summary>Shows what three treasures of a kind bring, if the server has told it.</summary>
    private static void ShowAmount(Label text, QuillmarGood? prize)
    {
        // Hides the label's parent rather than the label, so whatever else lies under that node
        // disappears with it.
        text.Node.Parent!.Active = prize != null;
        text.Text = Currency.Long(prize?.Quantity ?? 0);
    }

    private void OnDoorClick(RaidElement door)
    {
        if (_isOpening || _prizeGiver.IsMatched || door.isChosen)
            return;
        _isOpening = true;
        services.StartRoutine(Choose(door));
    }

    private IEnumerator Choose(RaidElement door)
    {
        // Opening comes first, because it draws the treasure and raises the count that
        // CheckForMatch reads.
        Open(door);
        if (_prizeGiver.CheckForMatch())
        {
            yield return EndRaid();
            yield break;
        }
        yield return Wait.Seconds(OpenTime);
        _isOpening = false;
    }

    private void Open(RaidElement door)
    {
        OnDoorOpen.Raise();
        // The winning kind may come up three times and the others twice before the match, so 3 + 2
        // + 2 = 7 doors are enough: the match falls between the third and the seventh door.
        var icon = _prizeGiver.GetSpriteIndex();
        services.PlaySound(PrizeSounds[icon]);
        door.OnChosen(icon);
        if (!_prizeGiver.IsMatched)
            ShowCounts();
    }

    private IEnumerator EndRaid()
    {
        yield return Wait.Seconds(OpenTime);
        services.PlaySound("Crafting_slots_raid_match");
        // Runs before the remaining doors are opened, so only the three doors that won are lit up.
        foreach (var door in _doors.Where(door => door.isChosen && door.index == _winningIndex))
            door.PlayOnMatched();
        SidePanels[_winningIndex].PlayAllElementsOnMark();
        yield return Wait.Seconds(Pause);
        // Needs at least one title: with none, Next(0) gives 0 and the index is out of range.
        var title = _winTitles.Children[Random.Shared.Next(_winTitles.Children.Count)];
        title.Active = true;
        title.Get<Animator>()!.Play("WinTitle");
        services.PlaySound("Crafting_slots_raid_collect_enter");
        yield return Wait.Seconds(Pause);
        // Now that the match is made, the giver allows four of each kind, 12 in all, which is
        // enough for nine doors. The side panels aren't updated, so they keep the counts that the
        // player reached.
        foreach (var door in _doors.Where(door => !door.isChosen))
            door.OnChosen(_prizeGiver.GetSpriteIndex());
        yield return Wait.Seconds(Pause);
        yield return title.Get<Animator>().PlaySingleState("WinTitleExit");
        title.Active = false;
        _prizeDialog.Show(_raid, controller.OnCollectRaidCommandReceived);
    }

    private void ShowCounts()
    {
        for (var icon = 0; icon < SidePanels.Length; icon++)
            SidePanels[icon].SetPrizesOnOff(_prizeGiver.Given(icon));
    }
}

/// <summary>A door in a raid, and what lies behind it.</summary>
public sealed class RaidElement : Component
{
    [FromView]
    private readonly Node _small = null!,
        _medium = null!,
        _large = null!;

    public bool isChosen { get; private set; }

    /// <summary>The treasure behind the door: 0 is the small one, 1 the medium, 2 the large; -1 while the door is shut.</summary>
    public int index { get; private set; } = -1;

    public Signal onClick => Node.Get<Button>()!.OnClick;

    public void OnChosen(int icon)
    {
        (isChosen, index) = (true, icon);
        // An opened door takes no more clicks, including those opened by the finale.
        Node.Get<Button>()!.Interactable = false;
        (_small.Active, _medium.Active, _large.Active) = (icon == 0, icon == 1, icon == 2);
        Node.Get<Animator>()!.Play("OnChoose");
    }

    public void PlayOnMatched() => Node.Get<Animator>()!.Play("OnMatchingThree");
}

/// <summary>Shows how often the player has found one kind of treasure in a raid.</summary>
public sealed class SidePanelPrizeList : Component
{
    private const float Missing = 0.25f;

    /// <summary>
    /// The count at the last update, which tells newly found treasures from those already shown.
    /// </summary>
    private int _marked;

    public void SetPrizesOnOff(int amountOfPrizesOn)
    {
        for (var place = 0; place < Node.Children.Count; place++)
        {
            var element = Node.Children[place];
            element.Alpha = place < amountOfPrizesOn ? 1 : Missing;
            // Going from 1 to 2 punches only the element at place 1. Going back to 0 punches none,
            // and lets the next raid mark them again.
            if (place >= _marked && place < amountOfPrizesOn)
                Mark(element);
        }
        _marked = amountOfPrizesOn;
    }

    public void PlayAllElementsOnMark()
    {
        foreach (var element in Node.Children)
            Mark(element);
    }

    private static void Mark(Node element) => element.Tween().PunchScale(0.4, 0.4);
}
