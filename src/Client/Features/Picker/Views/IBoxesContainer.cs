using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows how a box breaks and what it held.</summary>
public interface IBoxesContainer
{
    IEnumerator OnBoxBreakAsync(int index, PickerActionModel action);
}

/// <summary>Shows how gems arrive at a small jackpot, and how a full one pays.</summary>
public interface IMiniJackpotGroup
{
    IEnumerator CollectionRoutine(int index, QuillmarGoodsList awardedGoods, int gems);
}
