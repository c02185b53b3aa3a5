/*
 * Pays for a battle pass in one run of the client, closes it as soon as the payment is resolved,
 * and then starts the client twice more. Every run shares the folder, the server and the manual
 * clock, so a later run finds what an earlier one has left. The balances noted before the payment
 * are what both later runs are measured against.
 */
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Features;

/// <summary>A battle pass that was paid, but not delivered before the program was closed.</summary>
public sealed class PaidBattlepassTests : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly ManualTime _time = new();
    private GameServer _server = null!;

    private static BgBattlepassController Pass => Bg.C.battlepass;

    public async ValueTask InitializeAsync() =>
        _server = await GameServer.StartAsync(
            new()
            {
                DataFolder = Path.Combine(_folder, "server"),
                Time = _time,
                Experience = Levels.Start(5),
            }
        );

    public async ValueTask DisposeAsync()
    {
        // The server's data lies inside the folder, so the server has to stop before the folder is
        // deleted.
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void The_pass_is_open_after_the_next_start_and_its_bonus_comes_once()
    {
        (long Coins, long Gems) before;
        using (var client = Start())
        {
            before = (Bg.M.player.balance, Bg.M.player.gemBalance);
            var payments = new TestPayments(Bg.C.store.bgCommManager);
            var payment = payments
                .Begin(Pass.plan!.externalPackageId)
                .Then(id => payments.Choose(id, TestPayments.Paid));
            client.Await(() => payment.State == PromiseState.Resolved);
        }
        // Only the first start shows the success popup. Both expect 5000 coins and 20 gems more
        // than before the payment, so a bonus counted twice, 10000 and 40, would not match.
        for (var start = 0; start < 2; start++)
        {
            using var client = Start();
            if (start == 0)
                client.Await(() => Bg.C.popups.activePopup is PaymentSuccessfulPopup { isDisplayed: true });
            Bg.C.popups.ClearAllPopups();
            client.Await(() =>
                Bg.M.player.balance == before.Coins + 5000 && Bg.M.player.gemBalance == before.Gems + 20
            );
            Pass.SendGetProgressCommand(Pass.plan!.planType);
            client.Await(() => Pass.progress is { isPremiumActive: true });
        }
    }

    private WholeClient Start()
    {
        var client = new WholeClient(_folder, _server, time: _time);
        client.AwaitLobby();
        // The tests read the plan's ids right after the start, so the lobby alone is not enough.
        client.Await(() => Pass.plan != null);
        return client;
    }
}
