/*
 * Draws one dice skin and switches between its chosen and its selectable look. Initialize binds
 * the view to a model, and the look is worked out only then, so call it again after the player's
 * skin changes.
 */
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>One pair of the player's dice, with a button that chooses it.</summary>
public class SelectDiceView : BgViewBehaviour
{
    private const int ShownFace = 5;

    [FromView]
    private readonly Node _bgUnselected = null!;

    [FromView]
    private readonly Node _bgSelected = null!;

    [FromView]
    private readonly Panel _diceImageLoader = null!;

    [FromView]
    private readonly Button _selectButton = null!;

    [FromView]
    private readonly Node _inUseText = null!;

    private int _diceId;

    public bool isSelectedDice => Bg.M.player.diceSkinId == _diceId;

    public void Initialize(DiceModel? model, Action<int> onDiceClick)
    {
        // Null leaves the former id, picture and click handler in place.
        if (model == null)
            return;
        _diceId = model.id;
        // Without this, a second Initialize would add a handler and one click would call both
        // callbacks.
        _selectButton.OnClick.RemoveAll();
        _selectButton.OnClick.Add(() => onDiceClick(_diceId));
        _diceImageLoader.Painter = new DiePainter(Die.OfSkin(_diceId), ShownFace) { Turn = -7 };
        UpdateView();
    }

    private void UpdateView()
    {
        _bgSelected.Active = _inUseText.Active = isSelectedDice;
        _bgUnselected.Active = _selectButton.Node.Active = _selectButton.Interactable = !isSelectedDice;
    }
}
