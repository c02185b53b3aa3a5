using Kestrune.Client.Core;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>The picker, as the server tells of it.</summary>
public static class Pickers
{
    private const string Jackpots = "{{30,1,3,{{C,600}}},{31,2,4,{{C,1200},{PR,2}}},{32,0,5,{{C,2500},{G,5}}}}";

    [Exhibit]
    public static void Picker(Node screen) => Open("I,I", "1,2,3,0,2,3,1,0,3", tier: 2);

    [Exhibit]
    public static void PickerSixteenBoxes(Node screen) => Open("I,I", "1,2,3,1,2,3,1,0,3,1,0,3,1,2,3,1", tier: 5);

    [Exhibit]
    public static void PickerTierWon(Node screen) => Open("I,C", "1,0,0,0,2,3,1,0,3", tier: 2);

    [Exhibit]
    public static void PickerPlanWon(Node screen) => Open("C,I", "1,2,3,1,2,3,1,2,3", tier: 5);

    [Exhibit]
    public static void PickerWithoutHammers(Node screen) => Open("I,I", "1,2,3,1,2,3,1,2,3", tier: 1, hammers: 0);

    [Exhibit(After = 2.2)]
    public static void PickerSnake(Node screen)
    {
        Open("I,I", "1,2,3,1,2,3,1,2,3", tier: 1);
        FrameHooks.OnEnterFrame(
            50,
            () =>
            {
                Bg.C.picker.OnBoxClick(1);
                Answers.Receive("P6{0,0,11,{},{},{1,0,3,1,2,3,1,2,3},{{BF,1,36},{C,50}}}");
            }
        );
    }

    public static void Open(string states, string boxes, int tier, int hammers = 12)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Prepare(states, boxes, tier, hammers);
        Bg.C.picker.OpenPopup(show: true, fifo: true).Done();
    }

    [Exhibit]
    public static void PickerNewcomer(Node screen) => Open("I,I", "1,2,3,1,2,3,1,2,3", tier: 1);

    [Exhibit(After = 1.42)]
    public static void PickerBreakingJar(Node screen)
    {
        Open("I,I", "1,2,3,1,2,3,1,2,3", tier: 2);
        FrameHooks.OnEnterFrame(
            50,
            () =>
            {
                Bg.C.picker.OnBoxClick(4);
                Answers.Receive("P6{0,0,11,{},{},{1,2,3,1,0,3,1,2,3},{{C,250},{PR,2}}}");
            }
        );
    }

    /// <summary>A plan and the player's progress in it.</summary>
    public static void Prepare(string states, string boxes, int tier, int hammers = 12)
    {
        Bg.C.goods.LoadCommonBundle();
        Answers.Receive(
            $"P1{{0,7,{Now.Seconds - 60},{Now.Seconds + 187_380},0,0,{{{{picker,picker}},{{picker-icon,picker-button}}}},{hammers},3}}"
        );
        Answers.Receive(
            $"P4{{0,{states},3,1,{hammers},5,3,1,{{{boxes}}},5,{tier},{Jackpots},{{{{C,2000}}}},{{{{C,12000}},{{G,20}}}},0}}"
        );
    }
}
