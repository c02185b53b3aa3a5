namespace Kestrune.Client.Accounts;

/// <summary>An entry of the settings that leads to another part of the game.</summary>
public abstract class ButtonWithTitleView : BgViewBehaviour
{
    protected abstract string textKey { get; }

    protected Button Button => field ??= Node.Find<Button>()!;

    /// <summary>Whether the entry leads anywhere now; otherwise its button is disabled.</summary>
    protected virtual bool isOpen => true;

    protected abstract void OnClick();

    protected override void Init()
    {
        base.Init();
        Button.OnClick.Add(OnClickBase);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Button.SetTextMapping(textKey);
        Button.Interactable = isOpen;
    }

    private void OnClickBase()
    {
        OnClick();
        Bg.C.popups.GetActivePopup<SettingsPopupNew>()?.Close();
    }
}

/// <summary>Leads from the settings to the leaderboard of the player's friends.</summary>
public sealed class LeaderboardButtonView : ButtonWithTitleView
{
    protected override string textKey => "lobby footer leaderboard button";

    protected override void OnClick() => Bg.C.leaderboard.OpenLeaderboardsPopup(LeaderboardsPopup.Tab.Friends);
}

/// <summary>An entry of the settings that is disabled during a game.</summary>
public abstract class PlaceOutsideButtonView : ButtonWithTitleView
{
    protected override bool isOpen => !Bg.V.HasGame();
}

/// <summary>Leads from the settings to the tournaments.</summary>
public sealed class TournamentsButtonView : PlaceOutsideButtonView
{
    protected override string textKey => "lobby footer tournaments button";

    protected override void OnClick() =>
        Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
}

/// <summary>Leads from the settings to the album, if there is one and the player has reached its level.</summary>
public sealed class AlbumButtonView : ButtonWithTitleView
{
    [FromView]
    private readonly Node _lockImage = null!,
        _comingSoon = null!;

    [FromView]
    private readonly Label _albumLevel = null!;

    protected override string textKey => "ALBUMS";

    protected override bool isOpen => !IsLocked && Bg.C.album.isPlanActive;

    private static bool IsLocked => Bg.M.player.level < Bg.M.lobby.albumMinLevel;

    protected override void OnClick() => Bg.C.album.OpenCurrentAlbumPopup();

    protected override void OnAdded()
    {
        base.OnAdded();
        _lockImage.Active = IsLocked;
        _albumLevel.Text = Bg.M.text.GetText("place opens at", Bg.M.lobby.albumMinLevel);
        _comingSoon.Active = !IsLocked && !isOpen;
    }
}

/// <summary>Leads from the settings to the store.</summary>
public sealed class ShopButtonView : PlaceOutsideButtonView
{
    protected override string textKey => "SHOP";

    protected override void OnClick() => Bg.C.ims.DisplayCashier(PopupDisplayMode.ShowAndKeep).Done();
}

/// <summary>Leads from the settings to the friends' screen, where the player can invite others.</summary>
public sealed class SocialButtonView : ButtonWithTitleView
{
    protected override string textKey => "lobby footer gifts button";

    protected override void OnClick() => Bg.C.social.ShowInviteFriendsPopup(fifo: false);
}

/// <summary>Leads from the settings to the player's trophies.</summary>
public sealed class TrophiesButtonView : ButtonWithTitleView
{
    protected override string textKey => "TROPHIES";

    protected override void OnClick() =>
        Bg
            .C.trophies.OpenTrophiesPopup(null, PopupDisplayMode.ShowAndRemove)
            .Catch(error => Bg.ReportError($"the trophy room doesn't open: {error.Message}"));
}
