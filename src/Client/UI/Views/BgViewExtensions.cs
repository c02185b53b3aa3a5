namespace Kestrune.Client.UI;

/// <summary>Waits until a certain screen is shown.</summary>
public static class BgViewExtensions
{
    /// <summary>Calls back once, the next time that the screen of a state is shown.</summary>
    public static void OnBgViewWillDisplay(this BgView view, BgViewState state, Action callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        view.onBgViewStateChange += Wait;

        void Wait(BgView.BgViewChangeEvent change)
        {
            if (change.newState != state)
                return;
            view.onBgViewStateChange -= Wait;
            callback();
        }
    }

    public static IPromise OnBgViewWillDisplay(this BgView view, BgViewState state)
    {
        var promise = new Promise();
        view.OnBgViewWillDisplay(state, promise.Resolve);
        return promise;
    }

    /// <summary>Resolves when the screen of a state is shown, at once if it is the present one.</summary>
    public static IPromise OnBgViewDisplayed(this BgView view, BgViewState state) =>
        state.ToView() is { isDisplayed: true } ? Promise.Resolved() : view.OnBgViewWillDisplay(state);
}
