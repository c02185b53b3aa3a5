namespace Kestrune.Client.Tournaments;

/// <summary>A pair of dice that the player owns, in the trophy room or the settings.</summary>
public sealed class DiceTrophyView : SkinTile
{
    [FromView]
    private readonly RuntimeImage _diceImage = null!;

    private int _diceId;
    private ViewType _viewType;

    /// <summary>The two views for a pair of dice: a large one in the trophy room, and a small one in the settings.</summary>
    public enum ViewType
    {
        Trophy = 0,
        Settings = 1,
    }

    protected override bool isInUse => Bg.M.player.diceSkinId == _diceId;

    public static DiceTrophyView Create(int diceId, ViewType viewType, Node? parent = null)
    {
        var templates = Bg.assets.templates;
        var template = viewType == ViewType.Settings ? templates.diceTrophySettings : templates.diceTrophy;
        var view = template.Instantiate<DiceTrophyView>(parent);
        (view._diceId, view._viewType) = (diceId, viewType);
        return view;
    }

    protected override void ShowPicture() => _diceImage.LoadDiceImage(_diceId, (int)_viewType, true).DoneQuietly();

    protected override IPromise Choose() => Bg.C.quest.SetFavoredDiceId(_diceId);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.player, nameof(PlayerModel.onFavoriteDiceUpdate), UpdateView);
    }
}
