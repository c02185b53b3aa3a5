/*
 * Tests the formula's lounge on a client stage, with requests given straight to a `FormulaDesk`,
 * and checks what can be seen and clicked while orbs fly and rows are judged. The constructor
 * opens the lounge and lets it settle, so each test begins with the same row and bank. A test asks
 * "TE" with an orb's index in the bank to lay it, or "TF" with a place in the row to take it back,
 * then lets stage time pass. The lengths of these runs matter, because they choose the moment of
 * the animation at which the next step falls.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>
/// The formula's lounge, answered by the server's own desk without a connection. Two of the code's five places are found.
/// </summary>
public sealed class FormulaLoungeTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly DeskStand<FormulaDesk> _desk;

    /// <summary>
    /// `_client` exists by now, since field initializers run before this body. The 1.2 seconds let
    /// the lounge settle before a test looks at it.
    /// </summary>
    public FormulaLoungeTests()
    {
        _desk = Formulas.Open();
        _client.Run(1.2);
    }

    /// <summary>
    /// Looked up at each use, and valid only while the popup is open.
    /// </summary>
    private static Node Lounge => Bg.C.formula.popup!.Node;

    private static string Row => Seen<FormulaCurrentGuessOrbView>();

    private static string Bank => Seen<FormulaBankOrbView>();

    public void Dispose()
    {
        _client.Dispose();
        // Checked after the client is closed, so that it is released even when a problem makes the
        // test fail.
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void An_orb_taken_back_in_the_air_goes_home()
    {
        // Places 0 and 3 are filled, so orb 0 heads for place 1, the first free one. It is taken
        // back after 0.15 seconds, still in flight, and row and bank must end as they began.
        Assert.Equal(("x..x.", "xxxx.x.x"), (Row, Bank));
        _desk.Ask("TE", 0);
        _client.Run(0.15);
        _desk.Ask("TF", 1);
        _client.Run(0.6);
        Assert.Equal(("x..x.", "xxxx.x.x"), (Row, Bank));
    }

    [Fact]
    public void One_orb_flies_home_while_another_comes()
    {
        _desk.Ask("TE", 0);
        _client.Run(0.6);
        // Orb 7 goes to place 2, as orb 0 has place 1. When orb 0 is then sent home, both are in
        // the air, and the row shows neither. At the end place 2 is filled, place 1 is free, and
        // only orb 7 is missing from the bank.
        _desk.Ask("TE", 7);
        _client.Run(0.1);
        _desk.Ask("TF", 1);
        _client.Run(0.1);
        Assert.Equal("x..x.", Row);
        _client.Run(0.6);
        Assert.Equal(("x.xx.", "xxxx.x.."), (Row, Bank));
    }

    [Fact]
    public void A_click_that_hurries_a_judged_row_lays_no_orb_afterwards()
    {
        // Counts what the client itself asks for. The three orbs laid through the desk must not
        // add to it.
        var server = new DeafServer();
        Bg.C.comms.mocks.Add(server);
        foreach (var orb in (int[])[0, 1, 2])
        {
            _desk.Ask("TE", orb);
            _client.Run(0.5);
        }
        Assert.False(Bg.C.formula.isInteractable);
        // The three orbs have filled the row, and it is being judged. This click may only hurry
        // that.
        _client.Click(Lounge.FindAll<FormulaBankOrbView>()[7].Node);
        Assert.True(_client.Stage.RunUntil(() => Bg.C.formula.isInteractable, most: 20));
        _client.Run(1);
        Assert.Equal(0, server.Asked);
        // The same click on the same orb now sends a request, which proves that the earlier one
        // was ignored because of its moment and not because of the orb.
        _client.Click(Lounge.FindAll<FormulaBankOrbView>()[7].Node);
        _client.Run(0.2);
        Assert.Equal(1, server.Asked);
    }

    [Fact]
    public void A_click_that_hurries_a_judged_row_hurries_no_found_code()
    {
        // Laid in this order, the orbs complete the code, so a great moment follows the judged
        // row.
        foreach (var orb in (int[])[0, 7, 1])
        {
            _desk.Ask("TE", orb);
            _client.Run(0.5);
        }
        var haste = Lounge.Find<ShowHaste>()!;
        _client.Click(Lounge.Descendant("misses")!);
        Assert.True(haste.isHasty);
        Assert.True(_client.Stage.RunUntil(() => GreatMoment.isOnShow, most: 20));
        // Haste ends with the row it was meant for, and a click on the great moment doesn't bring
        // it back.
        Assert.False(haste.isHasty);
        _client.Run(0.5);
        _client.Click(Lounge.Find<GreatMoment>()!.Node);
        Assert.False(haste.isHasty);
    }

    /// <summary>The judged row waits until the explanation of the bar is closed, by Escape or by a click on the bar itself.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_explains_the_bar_is_ended_by_any_click_or_escape(bool isClick)
    {
        var page = Lounge.Find<FormulaMissProgressFtueView>()!;
        // Held until the test ends, so the explanation has to close while the row is still
        // waiting.
        using var judgement = Bg.C.formula.Hold("a judged row");
        Bg.C.formula.baseFeature.StartRoutine(page.ShowFtue());
        _client.Run(0.5);
        Assert.True(page.isActive);
        if (isClick)
            _client.Click(Lounge.Descendant("misses")!);
        else
            Bg.C.formula.OnBackClick();
        _client.Run(0.1);
        // Going back closes the explanation alone and leaves the lounge open.
        Assert.Equal((false, true), (page.isActive, Bg.C.formula.isLoungeOpen));
    }

    /// <summary>The explanation asks for a purchase, and doesn't say that a click or a key closes it.</summary>
    [Fact]
    public void What_explains_the_store_is_ended_by_enter()
    {
        var page = Lounge.Find<FormulaStoreFtueView>()!;
        Bg.C.formula.baseFeature.StartRoutine(page.ShowFtue());
        _client.Run(0.5);
        Assert.True(page.isActive);
        _client.Stage.Scene.System<Keyboard>().Down(Key.Enter);
        _client.Run(0.1);
        Assert.False(page.isActive);
    }

    /// <summary>The list of judged rows has room for only four of them.</summary>
    [Fact]
    public void The_newest_rows_are_seen_and_the_others_can_be_reached()
    {
        foreach (var orb in (int[])[1, 2, 3])
            _desk.Ask("TE", orb);
        Assert.True(
            _client.Stage.RunUntil(() => Bg.C.formula.isInteractable && Bg.C.formula.tierHistory.Count == 5, 8)
        );
        var rows = Lounge.Descendant("scrollRect")!.Get<ScrollView>()!;
        // An offset of 56 instead of 0 shows that the list has scrolled to the newest row without
        // a click. The up arrow then leads to offset 0, where it has nothing more to do and is
        // switched off.
        Assert.Equal((5, 56), (Lounge.FindAll<FormulaHistoryRowItemView>().Count, rows.Offset));

        _client.Click(Lounge.Descendant("upArrow")!);
        _client.Run(0.4);
        Assert.Equal(0, rows.Offset);
        Assert.False(Lounge.Descendant("upArrow")!.Get<Button>()!.Interactable);
        Assert.True(Lounge.Descendant("downArrow")!.Get<Button>()!.Interactable);
    }

    /// <summary>One character for each place: x if an orb can be seen there, else a dot.</summary>
    private static string Seen<T>()
        where T : FormulaBaseOrbView =>
        string.Concat(Lounge.FindAll<T>().Select(place => place.Node.Descendant("orb")!.Alpha > 0 ? 'x' : '.'));

    /// <summary>
    /// Counts the client's requests to lay an orb and returns null for each.
    /// </summary>
    private sealed class DeafServer : MockComms
    {
        public int Asked { get; private set; }

        [Answer("TE")]
        private object?[]? Hear()
        {
            Asked++;
            return null;
        }
    }
}
