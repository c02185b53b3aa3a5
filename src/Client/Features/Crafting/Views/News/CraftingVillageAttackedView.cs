/*
 * Shows a banner for one news entry and takes it away again by itself. Show(news) fills in the
 * avatar and text at once, then starts the parameterless Show() as a routine that enters, waits
 * and exits. The routine is kept in _show, so a newer entry can replace a banner that is still
 * running.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The banner that tells the player that somebody has just attacked or raided the village.</summary>
public sealed class CraftingVillageAttackedView : LoungeModule<BaseCraftingController>, ICraftingVillageAttackedPopup
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _txt = null!;

    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    private Routine? _show;

    /// <summary>The seconds that the banner stays.</summary>
    public float TimeForExit { get; set; } = 3;

    public void Show(NewsFeedModel news)
    {
        _userAvatar.SetUser(news.user);
        if (!news.isAttack)
            services.LocaliseText(
                _txt,
                "crafting village attacked raid",
                news.user.userName,
                Currency.Long(news.raidTokens)
            );
        else
            services.LocaliseText(
                _txt,
                news.wasShielded ? "crafting village attacked blocked" : "crafting village attacked attack",
                news.user.userName
            );
        // Without this stop, the earlier routine would go on and hide the new banner when its own
        // time ran out.
        _show?.Stop();
        _show = services.StartRoutine(Show());
    }

    protected override void OnModel() => _container.Active = false;

    private IEnumerator Show()
    {
        _container.Active = true;
        services.PlaySound("village attacked");
        yield return Node.Get<Animator>().PlaySingleState("Enter");
        // TimeForExit is read only here, after the enter animation, so a value set during that
        // animation still counts.
        yield return Wait.Seconds(TimeForExit);
        yield return Node.Get<Animator>().PlaySingleState("Exit");
        _container.Active = false;
    }
}
