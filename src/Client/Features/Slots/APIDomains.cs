namespace Kestrune.Client.Features.Slots;

/// <summary>The addresses of the slot machines' requests.</summary>
public sealed class APIDomains
{
    public const string InitThreeSlot = "initThreeReelsSlot";
    public const string SpinThreeSlot = "spinThreeReelsSlot";
    public const string InitFiveSlot = "initFiveReelsSlot";
    public const string SpinFiveSlot = "spinFiveReelsSlot";

    public static APIDomains Current => Scene.Current.Single(() => new APIDomains());

    /// <summary>The server's address, with which the addresses of all requests begin.</summary>
    public string MainWebDomain { get; set; } = "";

    public string InititialiseThreeSlotLink => MainWebDomain + InitThreeSlot;

    public string SpinThreeSlotLink => MainWebDomain + SpinThreeSlot;

    public string InititialiseFiveSlotLink => MainWebDomain + InitFiveSlot;

    public string SpinFiveSlotLink => MainWebDomain + SpinFiveSlot;
}
