using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>A wheel that stops where the server has decided.</summary>
public interface IFeatureWheel
{
    /// <summary>Shows the wedges, turns, shows what was won, and closes.</summary>
    /// <param name="baseFeature">Shows the prizes, and plays the skin's sounds.</param>
    /// <param name="isDoubled">Whatever is won counts twice.</param>
    /// <param name="goods">A list for each wedge.</param>
    /// <param name="wonIndex">The wedge at which it stops.</param>
    /// <param name="wonGoods">What it wins.</param>
    IEnumerator InitWithSpinStart(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        int wonIndex,
        QuillmarGoodsList wonGoods
    );
}
