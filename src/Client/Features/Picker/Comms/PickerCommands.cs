/*
 * Ties each picker message that arrives to the parser that reads it and the controller method that
 * takes the result. The codes of the answers, P1, P3, P4, P6 and P7, have to equal those with
 * which PickerSocketComms sends the requests. P2 and P5 report events of a game and are declared
 * without a status. The parsers depend on this: the one for P5 reads its value at index 0, while
 * those for P1, P4, P6 and P7 begin at index 1 or later. A change of hasStatus therefore needs a
 * matching change of the indexes.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The plan.</summary>
public sealed class GetPickerPlanCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<PickerPlanModel>(
        picker,
        "P1",
        PickerParser.ParsePlanCommand,
        picker.OnPlanMessageReceived
    );

/// <summary>A game has brought items.</summary>
public sealed class PickerAwardItemsCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<AwardDataModel>(
        picker,
        "P2",
        PickerParser.ParseAwardCommand,
        picker.OnAwardDataReceived,
        hasStatus: false
    );

/// <summary>What the tables give.</summary>
public sealed class PickerGetLobbyConfigCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<TablePlanConfigModel>(
        picker,
        "P3",
        message => BaseFeatureParser.ParseTablePlanConfig(message, nameof(PickerGetLobbyConfigCommand)),
        picker.OnConfigDataReceived
    );

/// <summary>How far the player is.</summary>
public sealed class GetPickerPlanProgressCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<PickerProgressModel>(
        picker,
        "P4",
        PickerParser.ParseProgressCommand,
        picker.OnPlanProgressMessageReceived
    );

/// <summary>A full bar has brought pickers.</summary>
public sealed class PickerNotifyAwardedPickersCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<int>(
        picker,
        "P5",
        PickerParser.ParseNotifyAwardedPickersCommand,
        picker.OnNotifyAwardedPickersCommand,
        hasStatus: false
    );

/// <summary>What a box held.</summary>
public sealed class PickerOpenBoxCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<PickerActionModel>(
        picker,
        "P6",
        PickerParser.ParseOpenBoxCommand,
        picker.OnActionDataReceived
    )
{
    /// <summary>
    /// Only turns the status of a P6 answer into text. Numbers outside 0 to 6, such as 7 or -1, get
    /// the last text instead of an exception, so a new status of the server needs its own arm to be
    /// recognizable.
    /// </summary>
    public override string GetStatusString(int status) =>
        status switch
        {
            0 => "OK",
            1 => "NO ACTIVE PLAN",
            2 => "INSUFFICIENT ITEMS BALANCE",
            3 => "INVALID SESSION ID",
            4 => "BOX ALREADY OPEN",
            5 => "INVALID STATE",
            6 => "INTERNAL SERVER ERROR",
            _ => "UKNOWN ERROR",
        };
}

/// <summary>A prize was paid.</summary>
public sealed class PickerCollectPrizesCommand(PickerControllerBase picker)
    : QuillmarFeatureCommand<PickerActionModel>(
        picker,
        "P7",
        PickerParser.ParseCollectCommand,
        picker.OnActionDataReceived
    );
