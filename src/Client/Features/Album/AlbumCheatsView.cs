/*
 * Binds the buttons, sliders and inputs of a cheat page to the static methods of AlbumTester,
 * which talk to the server. Init builds the controls once and wires them; OnEnable then refreshes
 * what may have changed since, namely the sets on offer and the state of the toggle. OnEnable uses
 * fields that Init fills, so Init has to run first.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The page with cheats for the album.</summary>
public sealed class AlbumCheatsView : BaseCheatsView<BgAlbumController>
{
    private const int MostPacks = 10;

    /// <summary>
    /// Holds, for each place in the dropdown, the index of that set in the album. The two differ
    /// once a set is left out: if sets 0, 2 and 3 are listed, place 1 stands for set 2.
    /// </summary>
    private readonly List<int> _sets = [];
    private Dropdown _setDropdown = null!;
    private Toggle _toggleFtue = null!;

    protected override void Init()
    {
        AddButton("_btnPurgePlan", AlbumTester.PurgePlan);
        AddButton("_btnFullAlbum", AlbumTester.SetFullAlbum);
        AddButton("_btnAlmostFullAlbum", AlbumTester.SetAlmostFullAlbum);
        AddButton("_btnClearAlbum", AlbumTester.ClearAlbum);
        AddButton("_btnClearPacks", AlbumTester.ClearPacks);
        var fullSet = AddButton("_btnFullSet");
        // Has to come before the calls of OnSet, which hand over the field's value as it is at
        // that moment.
        _setDropdown = AddDropdown("setDropdown");
        OnSet(fullSet, AlbumTester.SetFullSet);
        OnSet(AddButton("_btnAlmostFullSet"), AlbumTester.SetAlmostFullSet);
        OnSet(AddButton("_btnClearSet"), AlbumTester.ClearSet);
        // Jokers and packs share the sliders for their number and rarity; the number of cards is for packs only.
        var giveJokers = AddButton("_btnGiveJokers");
        var amount = AddSlider("_sliderPackAmount", 1, MostPacks);
        var rarity = AddSlider("_sliderPackRarity", 1, AlbumInventoryModel.Rarities);
        var givePacks = AddButton("_btnGivePacks");
        var cards = AddSlider("_sliderCardsInPackAmount", 1, AlbumTester.MostCards);
        givePacks.OnClick.Add(() => AlbumTester.GivePacks((int)amount.Value, (int)rarity.Value, (int)cards.Value));
        // Takes the rarity first and the number second, the reverse of GivePacks above.
        giveJokers.OnClick.Add(() => AlbumTester.GiveJokers((int)rarity.Value, (int)amount.Value));
        IntCheatCommand(AddButton("_btnSetStars"), AddInput("_starsAmountInput"), AlbumTester.SetStars);
        AddButton("_btnResetStickerFtue", AlbumTester.ResetStickerFtue);
        AddButton("_btnResetMainFtue", AlbumTester.ResetMainFtue);
        _toggleFtue = AddToggle("_toggleFtue");
        _toggleFtue.OnChange.Add(isForced => Bg.C.album.forceShowFtue = isForced);
    }

    protected override void OnEnable()
    {
        UpdateSetDropdown();
        _toggleFtue.IsOn = Bg.C.album.forceShowFtue;
    }

    private void OnSet(Button button, Action<int> cheat) =>
        DropdownCheatCommand(button, _setDropdown, dropdown => _sets.ElementAtOrDefault(dropdown.Value), cheat);

    /// <summary>Fills the dropdown with the sets that take part in the present album.</summary>
    private void UpdateSetDropdown()
    {
        // The indexes and the dropdown's texts are rebuilt together from one list, so that their
        // places match. Without an active album both end up empty.
        _sets.Clear();
        var sets = Bg.C.album.currentActiveAlbum?.sets ?? [];
        _sets.AddRange(
            Enumerable.Range(0, sets.Count).Where(index => BaseAlbumController.IsSetParticipating(sets[index]))
        );
        _setDropdown.Options = [.. _sets.Select(index => $"#{index} - {sets[index].name}")];
    }
}
