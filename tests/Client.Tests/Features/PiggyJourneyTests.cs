using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.Features.PiggyEvolution;
using Kestrune.Client.Game;
using Kestrune.Client.Tests.Game;
using Kestrune.LocalServer.Play;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a game fills the piggy bank, a purchase breaks it.</summary>
public sealed class PiggyJourneyTests : IDisposable
{
    private readonly Room _room = new(Pace.Instant, experience: 500);

    private static BgPiggyEvolutionController Piggy => Bg.C.piggyEvolution;

    public void Dispose()
    {
        Assert.Empty(_room.First.Client.Problems);
        _room.Dispose();
    }

    [Fact]
    public void A_game_fills_it_and_its_end_leads_there()
    {
        _room.Await(_ => Piggy.isPlanActive);
        var before = Piggy.balance;
        _room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        _room.Play(_ => Bg.C.game.IsSummaryDisplayed());
        _room.Await(_ => End() is { Active: true });
        Assert.True(Piggy.balance > before);

        Assert.True(Seat.Press(End()!, "button"));
        _room.Await(_ => Piggy.popup is { isDisplayed: true });

        static Node? End() =>
            Bg
                .C.game.GetSummary()
                ?.Node.Find<PiggyEvolutionEndGameView>(includeInactive: true)
                ?.Node.Child("container");
    }

    [Fact]
    public void Who_pays_breaks_it_has_what_was_in_it_and_gets_a_larger_one()
    {
        _room.Await(_ => Piggy.isPlanActive);
        Assert.True(Seat.Press(Bg.V.lobby!.Node.Descendant("newPiggy")!, "piggyBtn"));
        _room.Await(_ => Piggy.popup is { isDisplayed: true });
        _room.Live(1);
        var (coins, saved, cap) = (Bg.M.player.balance, Piggy.balance, Piggy.cap);

        Pay("closeButton");
        _room.Await(_ => Piggy.popup!.Node.Descendant("buy")!.Find<Button>()!.Interactable);
        Pay("payButton");
        _room.Await(_ => Piggy.currentPiggyLevel == 2 && Piggy.isInteractable);
        Assert.Equal(coins + saved, Bg.M.player.balance);
        Assert.True(Piggy.cap > cap);

        static TestPaymentPopup? Ask() => Piggy.popup!.Node.Find<TestPaymentPopup>();

        void Pay(string choice)
        {
            Assert.True(Seat.Press(Piggy.popup!.Node.Descendant("buy")!, "btn"));
            _room.Await(_ => Ask() is { isAddedToHierarchy: true });
            Ask()!.Node.Descendant(choice)!.Get<Button>()!.Click();
        }
    }
}
