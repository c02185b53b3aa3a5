namespace Kestrune.Client.Util;

/// <summary>
/// Calls back when the player presses the back key, which is Escape on a desktop, and nothing else has used the key.
/// </summary>
public class AndroidBackButtonListener : Component
{
    public static AndroidBackButtonListener? Instance => Scene.CurrentOrNull?.Single<AndroidBackButtonListener>();

    public Action? BackButtonClicked { get; set; }

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle(this);
    }

    protected override void OnEnable() => Scene.System<Keyboard>().Back.Add(Press);

    protected override void OnDisable() => Scene.System<Keyboard>().Back.Remove(Press);

    private bool Press()
    {
        LoggerController.Instance?.Log("Back button click detected");
        BackButtonClicked?.Invoke();
        return true;
    }
}
