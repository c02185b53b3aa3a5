using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>A wheel that stops where the server has decided. What returns a routine ends when it was seen.</summary>
public interface IFeatureWheel
{
    /// <summary>It begins to turn.</summary>
    Signal OnSpinStart { get; }

    /// <summary>It has stopped, and shows next what was won.</summary>
    Signal OnSpinEnd { get; }

    /// <summary>Opens it with a prize for each wedge.</summary>
    /// <param name="baseFeature">Shows the prizes, and plays the skin's sounds.</param>
    /// <param name="isDoubled">Whatever is won counts twice.</param>
    /// <param name="goods">A list for each wedge.</param>
    /// <param name="onClick">Given, the player starts the wheel himself: it should lead to <see cref="StartSpin"/>.</param>
    IEnumerator Init(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        Action? onClick = null
    );

    /// <inheritdoc cref="Init(IBaseFeature, bool, IReadOnlyList{QuillmarGoodsList}, Action?)"/>
    /// <param name="sprites">A picture for each wedge.</param>
    IEnumerator Init(IBaseFeature baseFeature, bool isDoubled, IReadOnlyList<Sprite> sprites, Action? onClick = null);

    /// <summary>Turns to a wedge, shows what was won there, and closes.</summary>
    IEnumerator StartSpin(int wonIndex, QuillmarGoodsList wonGoods);

    IEnumerator Close();

    /// <summary>Takes it away at once, wherever it stands.</summary>
    void Hide();

    /// <summary>The same from its opening to its end.</summary>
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
            // The turn to which it belongs may be broken off.
            Hide();
        }
    }
}
