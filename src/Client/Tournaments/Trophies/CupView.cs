/*
 * Fills a cup's tile once from its model, when the view is added. An id below 1 marks the empty
 * place: the hint shows, the name and rank are hidden, and the cup is faint and grey.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>A cup in the trophy room, or an empty place that tells how to win the first one.</summary>
public sealed class CupView : BgViewBehaviour
{
    [FromView]
    private readonly MultiImage _cup_type_bg = null!,
        _cup_rank_type_bg = null!;

    [FromView]
    private readonly RuntimeImage _cupImage = null!;

    [FromView]
    private readonly TextField _nameTxt = null!,
        _indicatorTxt = null!;

    [FromView]
    private readonly Node _indicator = null!,
        _hint = null!;

    private CupModel _model = null!;

    public static CupView Create(CupModel model, Node? parent = null)
    {
        var view = Bg.assets.templates.cupTrophy.Instantiate<CupView>(parent);
        view._model = model;
        return view;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The type needs at least three characters: the first picks the background's sprite and
        // the third the rank's. A type "x-g" gives "x" and "g".
        _cup_type_bg.SetSprite($"{_model.type![0]}");
        _cup_rank_type_bg.SetSprite($"{_model.type[2]}");
        _cupImage.LoadCupImage(_model.id).DoneQuietly();
        var isWon = _model.id >= 1;
        _hint.Active = !isWon;
        _cup_rank_type_bg.Node.Active = _nameTxt.Node.Active = isWon;
        // Colour needs both a won cup and a type that ends in "g"; other cups stay grey even when
        // won.
        _cupImage.image.Saturation = _model.type is [.., 'g'] && isWon ? 1 : 0;
        _cupImage.Node.Alpha = isWon ? 1 : .35f;
        _nameTxt.text = TournamentName.Local(_model.title?.Replace('~', ' '));
        // The count appears from the second cup on.
        _indicator.Active = _model.quantity >= 2;
        _indicatorTxt.text = $"{_model.quantity}";
    }
}
