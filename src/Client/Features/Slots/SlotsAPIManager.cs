using System.Text.Json;
using static Kestrune.Client.Features.Slots.SlotStructureClass;

namespace Kestrune.Client.Features.Slots;

/// <summary>Asks the server for the slot machine's stakes, the player's balance, and the result of each spin.</summary>
public sealed class SlotsAPIManager : Component
{
    private const int ThreeReels = 1;
    private const int FiveReels = 7;

    /// <summary>The answer to the last request.</summary>
    private IPromise _asked = Promise.Resolved();

    /// <summary>Answers a request in place of the server, from its address and its JSON. When null, the server answers.</summary>
    public Func<string, string, IPromise<string>>? Answerer { get; set; }

    private SlotGameManager Game => field ??= Node.Get<SlotGameManager>()!;

    private static APIDomains Domains => APIDomains.Current;

    public void PostSlotInit() => PostInit(Game.OnSlotGameInit, Game.OnInitFailed);

    public void PostSlotSpin(int bet) =>
        Post<SpinThreeReelsSlotClass, SpinThreeReelsSlot>(
            Game.hasFiveReels ? Domains.SpinFiveSlotLink : Domains.SpinThreeSlotLink,
            new tBtClass(bet),
            reply => Game.hasFiveReels ? reply.spinFiveReelsSlot : reply.spinThreeReelsSlot,
            Game.OnSlotSpin,
            Game.OnSlotSpinFailed
        );

    /// <summary>Fetches the player's balance for the lobby when the result of the last spin is unknown.</summary>
    public void PostLeave() =>
        // The spin may still be on its way to the server.
        _asked.OnSettled(() =>
            PostInit(
                data => Bg.M.player.SetTotalBalance(data.cBe),
                // Without a connection, the next login tells the balance.
                _ => { },
                isLast: true
            )
        );

    private void PostInit(Action<InitThreeReelsSlot> take, Action<int> refuse, bool isLast = false) =>
        Post<InitThreeReelsSlotClass, InitThreeReelsSlot>(
            Game.hasFiveReels ? Domains.InititialiseFiveSlotLink : Domains.InititialiseThreeSlotLink,
            new SmidClass(Game.hasFiveReels ? FiveReels : ThreeReels),
            reply => reply.initFiveReelsSlot ?? reply.initThreeReelsSlot,
            take,
            refuse,
            isLast
        );

    /// <param name="isLast">Whether the answer is used even if the player has left the game.</param>
    private void Post<TReply, TRecord>(
        string address,
        object request,
        Func<TReply, TRecord?> find,
        Action<TRecord> take,
        Action<int> refuse,
        bool isLast = false
    )
        where TRecord : class, IReply
    {
        var json = JsonSerializer.Serialize(request);
        Bg.Report($"slots {address} {json}");
        var answer = Answerer?.Invoke(address, json) ?? Send(address, json);
        _asked = answer;
        answer
            .Then(text =>
                JsonSerializer.Deserialize<TReply>(text) is { } reply && find(reply) is { } record
                    ? record
                    : throw new FormatException($"the answer says nothing: {text}")
            )
            .Done(
                record =>
                {
                    if (IsDestroyed && !isLast)
                        return;
                    if (record.eNr == 0)
                        take(record);
                    else
                        refuse(record.eNr);
                },
                error =>
                {
                    Bg.Report($"slots Error {error.Message}");
                    if (!IsDestroyed || isLast)
                        refuse(0);
                }
            );
    }

    private static IPromise<string> Send(string address, string json) =>
        PostTools.PostJson(
            address,
            json,
            new Dictionary<string, string> { ["Auth-Token"] = ModularClass._Inst.AccessToken }
        );
}
