using Kestrune.Client.Core;

namespace Kestrune.Gallery;

/// <summary>What all features share, with the picker in it.</summary>
public static class Features
{
    [Exhibit]
    public static void FeaturesInLobby(Node screen)
    {
        SampleLobby.Fill();
        Pickers.Prepare("I,I", "1,2,3", tier: 1);
        Answers.Receive("P3{0,7,{{0,299,{-1},1,{{2,0,1}},,{},{}},{300,9999,{-1},2,{{2,0,2}},,{},{}}}}");
        Bg.M.player.currentRoom = 1;
        SampleLobby.Show();
    }

    [Exhibit(After = 3)]
    public static void FeaturePanelsInGame(Node screen) =>
        Games.Open(view =>
        {
            Pickers.Prepare("I,I", "1,2,3", tier: 1);
            Answers.Receive("P3{0,7,{{0,1000000,{-1},2,{{2,0,2}},,{},{}}}}");
            Answers.Receive("P2{7,0,0,0,3,1,0,1204}");
            Answers.Receive("P2{7,0,2,1,3,2,0,1204}");
            view.Node.Descendant("tooltipBtn")!.Get<Button>()!.Click();
        });
}
