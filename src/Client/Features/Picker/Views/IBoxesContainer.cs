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

/// <summary>Pays a prize that was shown.</summary>
public interface IGoodsCollector
{
    IEnumerator CollectionRoutine();
}

/// <summary>Pays the prize of a tier.</summary>
public interface ITierCollector : IGoodsCollector;

/// <summary>Pays the prize of the plan.</summary>
public interface IPlanCollector : IGoodsCollector;
