namespace Kestrune.Client.Features.Slots;

/// <summary>What the slot machine asks and is answered; the names are those of the messages.</summary>
public static class SlotStructureClass
{
    /// <param name="sMId">The kind of machine.</param>
    public sealed record SmidClass(int sMId);

    /// <param name="tBt">The whole stake of a spin.</param>
    public sealed record tBtClass(int tBt);

    /// <summary>Its name tells the kind of machine.</summary>
    public sealed record InitThreeReelsSlotClass(
        InitThreeReelsSlot? initThreeReelsSlot,
        InitThreeReelsSlot? initFiveReelsSlot
    );

    /// <inheritdoc cref="InitThreeReelsSlotClass"/>
    public sealed record SpinThreeReelsSlotClass(
        SpinThreeReelsSlot? spinThreeReelsSlot,
        SpinThreeReelsSlot? spinFiveReelsSlot
    );

    /// <summary>How the machine begins.</summary>
    public sealed record InitThreeReelsSlot : IReply
    {
        /// <summary>The player's coins.</summary>
        public long cBe { get; init; }

        /// <summary>The stake that is chosen first, by its place.</summary>
        public int iTIx { get; init; }

        /// <summary>The stakes, from the lowest.</summary>
        public IReadOnlyList<int> bLt { get; init; } = [];

        /// <summary>Free games that the player has left over.</summary>
        public int fSAe { get; init; }

        public int eNr { get; init; }
    }

    /// <summary>What a spin has brought.</summary>
    public sealed record SpinThreeReelsSlot : IReply
    {
        /// <summary>The player's coins, with all that was won.</summary>
        public long cBe { get; init; }

        /// <summary>All that was won.</summary>
        public int tPt { get; init; }

        /// <summary>Three symbols for each reel.</summary>
        public IReadOnlyList<string> sRt { get; init; } = [];

        /// <summary>What each line pays.</summary>
        public IReadOnlyList<int> lPts { get; init; } = [];

        /// <summary>Free games that are left.</summary>
        public int fSLt { get; init; }

        /// <summary>How many there were in all.</summary>
        public int fSWn { get; init; }

        public int eNr { get; init; }
    }

    /// <summary>Every answer may be a refusal.</summary>
    public interface IReply
    {
        /// <summary>Its reason; 0 when all went well.</summary>
        int eNr { get; }
    }
}
