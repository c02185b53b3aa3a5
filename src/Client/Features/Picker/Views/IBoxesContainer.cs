using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>The sizes of a box. The skin has a view for each, such as <c>box_big</c>.</summary>
public enum BoxSize
{
    small = 0,
    medium = 1,
    big = 2,
}

/// <summary>A group of the picker's boxes. It shows how a box breaks, and what it held.</summary>
public interface IBoxesContainer
{
    /// <summary>Whether these boxes belong to the present tier.</summary>
    bool isOn { get; }

    BoxSize boxSize { get; }

    IEnumerator OnBoxBreakAsync(PickerActionModel action);

    /// <summary>Lets a gem fly from its box to its jackpot.</summary>
    IEnumerator DeliverGem(Node gem, PickerMiniJackpotView jackpot);
}

/// <summary>Shows how gems arrive at a small jackpot, and how a full one pays.</summary>
public interface IMiniJackpotGroup
{
    IEnumerator CollectionRoutine(int index, QuillmarGoodsList awardedGoods, int gems);
}
