/*
 * Searches the friends in two gallery exhibits, sends gifts to whomever the search leaves, and
 * expects the notice popup only in the exhibit where isSaid is true.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Social;

/// <summary>Sending gifts to all friends that a search has found.</summary>
public sealed class GiftTests
{
    [Theory]
    [InlineData("FriendsGive", false)]
    [InlineData("FriendsAllHave", true)]
    public void All_friends_are_said_to_have_a_gift_only_when_they_do(string exhibit, bool isSaid) =>
        Assert.Empty(
            Exhibit
                .Find(exhibit)!
                .Look(stage =>
                {
                    var view = stage.Root.Find<SendGiftsView>()!;
                    // The search text goes in before SendToAll, which takes no names of its own.
                    view.Node.Descendant("searchText")!.Get<TextInput>()!.Text = "Emre";
                    view.SendToAll();
                    stage.Run(0.5);
                    Assert.Equal(isSaid, stage.Root.Find<SendGiftsSubPopup>() != null);
                })
        );
}
