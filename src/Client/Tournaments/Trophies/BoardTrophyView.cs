/*
 * Shows one board skin as a tile that can be chosen. Create stores the model that the picture, the
 * in-use check and the choice all read. Choose sends the board's id to the trophies controller,
 * and a change of the player's selected board runs UpdateView.
 */
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Tournaments;

/// <summary>
/// A board that the player owns, in the trophy room. The first one stands for playing each table on its own board.
/// </summary>
public sealed class BoardTrophyView : SkinTile
{
    [FromView]
    private readonly RuntimeImage _boardImage = null!;

    [FromView]
    private readonly TextField _nameTxt = null!;

    private BoardModel _model = null!;

    protected override bool isInUse => Bg.M.player.selectedBoardId == _model.id;

    public static BoardTrophyView Create(BoardModel model, Node? parent = null)
    {
        var view = Bg.assets.templates.boardTrophy.Instantiate<BoardTrophyView>(parent);
        view._model = model;
        return view;
    }

    protected override void ShowPicture()
    {
        _nameTxt.Node.Active = _model.id == 0;
        // Only an index above 0 has a board image to load; with 0 or less the picture comes from
        // SkinPictures.
        if (_model.assetIndex > 0)
            _boardImage.LoadBoardImage(_model.assetIndex).DoneQuietly();
        else
            _boardImage.Show("", SkinPictures.AnyBoard());
        // The name comes from the entry with id 0 in the player's list of boards, not from this
        // model, so that list must contain one.
        if (_model.id == 0)
            _nameTxt.SetTextMapping(Bg.M.trophies.boards.Find(board => board.id == 0)!.name ?? "");
    }

    protected override IPromise Choose() => Bg.C.trophies.SetFavoredBoardId(_model.id);

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.player, nameof(PlayerModel.onSelectedBoardUpdate), UpdateView);
    }
}
