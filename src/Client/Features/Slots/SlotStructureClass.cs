namespace Kestrune.Client.Features.Slots;

/// <summary>The slot machine's requests and answers. Their properties have the same names as in the messages.</summary>
public static class SlotStructureClass
{
    /// <summary>The request for a machine's stakes.</summary>
    /// <param name="sMId">The kind of machine: 1 with three reels, 7 with five.</param>
    public sealed record SmidClass(int sMId);

    /// <summary>The request for a spin.</summary>
    /// <param name="tBt">The whole stake of the spin, in coins.</param>
    public sealed record tBtClass(int tBt);

    /// <summary>The answer to a request for the stakes. The property that belongs to the other machine is null.</summary>
    public sealed record InitThreeReelsSlotClass(
        InitThreeReelsSlot? initThreeReelsSlot,
        InitThreeReelsSlot? initFiveReelsSlot
    );

    /// <summary>The answer to a spin. The property that belongs to the other machine is null.</summary>
    public sealed record SpinThreeReelsSlotClass(
        SpinThreeReelsSlot? spinThreeReelsSlot,
        SpinThreeReelsSlot? spinFiveReelsSlot
    );

    /// <summary>The stakes, the player's coins, and the free games that are left.</summary>
    public sealed record InitThreeReelsSlot : IReply
    {
        /// <summary>The player's coins.</summary>
        public long cBe { get; init; }

        /// <summary>The index of the stake that is chosen first.</summary>
        public int iTIx { get; init; }

        /// <summary>The stakes, from the lowest.</summary>
        public IReadOnlyList<int> bLt { get; init; } = [];

        /// <summary>The free games that the player has left.</summary>
        public int fSAe { get; init; }

        /// <summary>How many free games were won, including those that were played already.</summary>
        public int fSWn { get; init; }

        public int eNr { get; init; }
    }

    /// <summary>The result of a spin.</summary>
    public sealed record SpinThreeReelsSlot : IReply
    {
        /// <summary>The player's coins, including the win.</summary>
        public long cBe { get; init; }

        /// <summary>The whole win of the spin, in coins.</summary>
        public int tPt { get; init; }

        /// <summary>The drawn symbols, three for each reel.</summary>
        public IReadOnlyList<string> sRt { get; init; } = [];

        /// <summary>What each line pays, in coins; 0 for a line without a win.</summary>
        public IReadOnlyList<int> lPts { get; init; } = [];

        /// <summary>How many free games are left.</summary>
        public int fSLt { get; init; }

        /// <summary>The number of free games won by the last paid spin and by the free games after it.</summary>
        public int fSWn { get; init; }

        public int eNr { get; init; }
    }

    /// <summary>An answer to the slot machine, which may be a refusal.</summary>
    public interface IReply
    {
        /// <summary>The error number of a refusal; 0 when the request was granted.</summary>
        int eNr { get; }
    }
}
