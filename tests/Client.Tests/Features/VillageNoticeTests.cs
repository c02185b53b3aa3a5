/*
 * Checks how the village reacts to the back button and to clicks while notices, the building list
 * or building signs are over it. Each test finds an exhibit by name, drives it inside Look, and
 * expects Look to return nothing. Input is followed by stage.Run, which lets the scene act on it
 * before the next check.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The notices over the village.</summary>
public sealed class VillageNoticeTests
{
    [Theory]
    [InlineData("VillageAttackWon")]
    [InlineData("VillageRaidWon")]
    public void Escape_takes_the_spoils_and_stays_in_the_village(string exhibit) =>
        Assert.Empty(
            Exhibit
                .Find(exhibit)!
                .Look(stage =>
                {
                    // Held in a variable so that the checks before and after the back button look
                    // at the same popup.
                    var village = Bg.C.popups.activePopup!;
                    // Without this check, the one after the click would also pass if no notice had
                    // ever been on.
                    Assert.Contains(village.Node.FindAll<CraftingSpoilsView>(), notice => notice.isOn);
                    village.OnBackButtonClick();
                    stage.Run(1);
                    Assert.DoesNotContain(village.Node.FindAll<CraftingSpoilsView>(), notice => notice.isOn);
                    // The back button may take only the notice; the lounge under it has to stay
                    // open.
                    Assert.True(Bg.C.crafting.isLoungeOpen);
                })
        );

    /// <summary>The list closes with the first click. A click on the land below it would hide the signs of all buildings.</summary>
    [Fact]
    public void A_double_click_in_the_list_of_buildings_leaves_the_signs() =>
        Assert.Empty(
            Exhibit
                .Find("VillageStore")!
                .Look(stage =>
                {
                    Bg.C.crafting.UpdateTokenBalance(100_000);
                    var pointer = stage.Scene.System<Pointer>();
                    // Read once before the loop, because the list closes with the first click. The
                    // second click must hit the same point, though the button may be gone.
                    var button = Bg.C.popups.activePopup!.Node.Descendant("buyButton")!.WorldCenter;
                    // The second press follows 0.15 of stage time after the first release, while
                    // the list may still be closing.
                    for (var i = 0; i < 2; i++)
                    {
                        pointer.Press(button);
                        pointer.Release(button);
                        stage.Run(0.15);
                    }
                    stage.Run(2);
                    // The card has to be gone, which shows that the first click did close the
                    // list.
                    Assert.Null(Bg.C.popups.activePopup!.Node.Find<CraftingBuildingStoreCard>());
                    Assert.True(Bg.C.crafting.GetDialogGroupView()!.dialogsAreOpen);
                })
        );

    /// <summary>A sign goes while its building grows, and a tick replaces the last one.</summary>
    [Fact]
    public void A_second_click_on_a_sign_that_has_gone_leaves_the_others() =>
        Assert.Empty(
            Exhibit
                .Find("Village")!
                .Look(stage =>
                {
                    var signs = Bg.C.crafting.GetDialogGroupView()!;
                    // Only the first sign is hidden, so a click at its place must leave the group
                    // open.
                    signs.HidePanel(0);
                    Assert.True(IsOpenAfterClick());
                    // Now the whole group is hidden, and the same click must end with the signs
                    // open. This shows that a click at that place does reach something that acts
                    // on the signs.
                    signs.HidePanels();
                    Assert.True(IsOpenAfterClick());

                    // The place is looked up at each call and needs the view of building 0 to
                    // exist even while its sign is hidden.
                    bool IsOpenAfterClick()
                    {
                        var pointer = stage.Scene.System<Pointer>();
                        var place = signs.GetCraftingBuildingDialogView(0)!.WorldCenter;
                        pointer.Press(place);
                        pointer.Release(place);
                        stage.Run(0.1);
                        return signs.dialogsAreOpen;
                    }
                })
        );
}
