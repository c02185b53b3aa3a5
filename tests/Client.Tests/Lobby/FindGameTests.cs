using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>What the server's answers do to a search.</summary>
public sealed class FindGameTests : IDisposable
{
    private readonly ClientStage _client = new();

    public FindGameTests()
    {
        SampleLobby.Fill();
        Bg.C.popups.DisplayPopup(FindGamePopup.Create(101, true), PopupDisplayMode.ShowAndRemove);
        Bg.M.lobby.gameInProcces = true;
        _client.Run(0.5);
    }

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("L2", 0, true)]
    [InlineData("L2", 1, false)]
    [InlineData("L2", 2, false)]
    [InlineData("L5", 0, false)]
    [InlineData("L5", 1, true)]
    public void Goes_on_or_ends_as_the_server_says(string code, int status, bool goesOn)
    {
        var answer =
            code == "L5" ? QuillmarMessages.Create(code, status) : QuillmarMessages.Create(code, status, 77, 2, 0, 0);
        Bg.C.comms.commander.ExecuteCommand(answer);
        _client.Run(1);
        Assert.Equal(goesOn, Bg.C.popups.activePopup is FindGamePopup);
        Assert.Equal(goesOn, Bg.M.lobby.gameInProcces);
        if (code == "L2" && goesOn)
            Assert.Equal(77, Bg.M.game.gameId);
    }

    [Fact]
    public void A_long_name_is_cut_and_cant_be_markup()
    {
        var box = Bg.C.popups.activePopup!.Node.Find<FindGamePlayerBox>()!;
        box.SetNickName("<b>Bartholomew</b>");
        Assert.Equal("<b>Barthol", box.Node.Descendant("playerText")!.Get<Label>()!.Text.Replace("\u2060", ""));
    }
}
