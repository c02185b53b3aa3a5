/*
 * Loads the stored launch parameters into editable rows and writes them back only when btnLaunch
 * is pressed. Until then, added, changed and removed rows exist only in this view.
 */
namespace Kestrune.Client.Debug;

/// <summary>The page for launch parameters. Later starts for developers use them in place of a link's.</summary>
public sealed class OverwriteParamsCheatsView : BaseCheatsView
{
    /// <summary>
    /// Holds the rows that OnLaunch will store, in the order in which they were added.
    /// </summary>
    private readonly List<ParamView> _launchParamsViews = [];

    protected override void Init()
    {
        AddButton("btnAddParam", () => AddParam(new()));
        AddButton("btnLaunch", OnLaunch);
        foreach (var param in LaunchParamListContainer.Load().launchParamsList)
            AddParam(param);
    }

    private void AddParam(DebugLaunchParam param)
    {
        // Created first because the handler below needs the finished row view, while the button
        // itself must precede the inputs.
        var remove = AddButton("_removeBtn");
        var view = new ParamView(AddInput("_key"), AddInput("_value"), AddToggle("_isEnable"))
        {
            Key = param.key,
            Value = param.value,
            IsEnable = param.enabled,
        };
        _launchParamsViews.Add(view);
        remove.OnClick.Add(() =>
        {
            // Without this removal, OnLaunch would still read the deleted row and store it again.
            _launchParamsViews.Remove(view);
            remove.Node.Parent!.Destroy();
        });
    }

    /// <summary>Stores the parameters for later starts.</summary>
    private void OnLaunch() =>
        new LaunchParamListContainer
        {
            launchParamsList =
            [
                .. _launchParamsViews.Select(view => new DebugLaunchParam
                {
                    enabled = view.IsEnable,
                    key = view.Key,
                    value = view.Value,
                }),
            ],
        }.Save();

    /// <summary>The fields of one launch parameter.</summary>
    private sealed class ParamView(TextInput key, TextInput text, Toggle isEnable)
    {
        /// <summary>
        /// Reads and writes the input directly and keeps no copy, so saving picks up whatever the
        /// tester typed last.
        /// </summary>
        public string Key
        {
            get => key.Text;
            set => key.Text = value;
        }

        public string Value
        {
            get => text.Text;
            set => text.Text = value;
        }

        /// <summary>
        /// A row that is switched off is still stored, with enabled set to false.
        /// </summary>
        public bool IsEnable
        {
            get => isEnable.IsOn;
            set => isEnable.IsOn = value;
        }
    }
}
