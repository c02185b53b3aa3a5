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
                    var village = Bg.C.popups.activePopup!;
                    Assert.Contains(village.Node.FindAll<CraftingSpoilsView>(), notice => notice.isOn);
                    village.OnBackButtonClick();
                    stage.Run(1);
                    Assert.DoesNotContain(village.Node.FindAll<CraftingSpoilsView>(), notice => notice.isOn);
                    Assert.True(Bg.C.crafting.isLoungeOpen);
                })
        );
}
