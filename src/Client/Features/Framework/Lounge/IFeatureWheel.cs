using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A wheel of fortune that stops at the prize that the server has chosen. Each routine ends when its animation is over.
/// </summary>
public interface IFeatureWheel
{
    /// <summary>Raised when the wheel begins to turn.</summary>
    Signal OnSpinStart { get; }

    /// <summary>Raised when the wheel has stopped, before it shows what was won.</summary>
    Signal OnSpinEnd { get; }

    /// <summary>Opens the wheel with a prize for each wedge.</summary>
    /// <param name="baseFeature">Shows the prizes, and plays the skin's sounds.</param>
    /// <param name="isDoubled">Whether the wheel says that its prizes count twice.</param>
    /// <param name="goods">The prizes, one list for each wedge.</param>
    /// <param name="onClick">
    /// Called when the player clicks the start button, and should lead to <see cref="StartSpin"/>. Without it there is no such
    /// button.
    /// </param>
    IEnumerator Init(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        Action? onClick = null
    );

    /// <inheritdoc cref="Init(IBaseFeature, bool, IReadOnlyList{QuillmarGoodsList}, Action?)"/>
    /// <param name="sprites">A picture for each wedge.</param>
    IEnumerator Init(IBaseFeature baseFeature, bool isDoubled, IReadOnlyList<Sprite> sprites, Action? onClick = null);

    /// <summary>Turns the wheel to a wedge, shows what was won there, and closes the wheel.</summary>
    IEnumerator StartSpin(int wonIndex, QuillmarGoodsList wonGoods);

    IEnumerator Close();

    /// <summary>Takes the wheel away at once, even while it turns.</summary>
    void Hide();

    /// <summary>Opens the wheel, turns it, and closes it.</summary>
    sealed IEnumerator InitWithSpinStart(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        int wonIndex,
        QuillmarGoodsList wonGoods
    ) => SpinOnce(Init(baseFeature, isDoubled, goods), wonIndex, wonGoods);

    /// <inheritdoc cref="InitWithSpinStart(IBaseFeature, bool, IReadOnlyList{QuillmarGoodsList}, int, QuillmarGoodsList)"/>
    sealed IEnumerator InitWithSpinStart(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<Sprite> sprites,
        int wonIndex,
        QuillmarGoodsList wonGoods
    ) => SpinOnce(Init(baseFeature, isDoubled, sprites), wonIndex, wonGoods);

    private IEnumerator SpinOnce(IEnumerator opening, int wonIndex, QuillmarGoodsList wonGoods)
    {
        try
        {
            yield return opening;
            yield return StartSpin(wonIndex, wonGoods);
        }
        finally
        {
            // The wheel would otherwise stay open when the player's turn is broken off.
            Hide();
        }
    }
}
