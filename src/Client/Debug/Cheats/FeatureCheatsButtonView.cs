namespace Kestrune.Client.Debug;

/// <summary>
/// The button that shows a feature's cheats over its lounge. It only exists when the program was started for developers.
/// </summary>
public sealed class FeatureCheatsButtonView : Component
{
    [FromView]
    private readonly Button _cheatsButton = null!;

    [FromView]
    private readonly Node _cheatsInstance = null!;

    /// <param name="lounge">The view that gets the button.</param>
    /// <param name="feature">The feature. If it has no <see cref="BaseCheatsView{T}"/> with cheats, no button is made.</param>
    public static void Create(Node lounge, FeatureControllerBase feature)
    {
        if (BgConsts.IsProdcution || FindView(feature.GetType()) is not { } view)
            return;
        var button = new SceneObjectRef("featureCheats").Instantiate<FeatureCheatsButtonView>(lounge);
        BaseCheatsView.Create(view, button._cheatsInstance.Descendant("content")!);
    }

    protected override void OnCreate() => _cheatsButton.OnClick.Add(OnCheatsButtonPressed);

    private static Type? FindView(Type controller) =>
        typeof(BaseCheatsView)
            .Assembly.GetTypes()
            .FirstOrDefault(type =>
                type.BaseType is { IsGenericType: true } parent
                && parent.GetGenericTypeDefinition() == typeof(BaseCheatsView<>)
                && parent.GenericTypeArguments[0] == controller
            );

    private void OnCheatsButtonPressed() => _cheatsInstance.Active = !_cheatsInstance.Active;
}
