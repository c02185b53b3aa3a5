using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Accounts;

/// <summary>What messages say of all that the player has.</summary>
public sealed class TotalsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Experience_is_exact_however_much_there_is()
    {
        Answers.Receive("T8{1,{0,0,0,20000001,0,0,0,500}}");
        Assert.Equal((20_000_001, 500), (Bg.M.player.xp, Bg.M.player.balance));
    }

    /// <summary>What follows the refusal is the number of another game.</summary>
    [Fact]
    public void A_game_that_cant_be_had_back_says_nothing_of_the_balance()
    {
        Bg.M.player.balance = 700;
        Answers.Receive("G1{12,1,11}");
        Assert.Equal(700, Bg.M.player.balance);
        Answers.Receive("B4{0,0,{},{},900}");
        Assert.Equal(900, Bg.M.player.balance);
    }
}
