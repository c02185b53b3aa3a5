namespace Kestrune.Client.UI;

/// <summary>Sliding as a step to wait for.</summary>
public static class SliderViewExtensions
{
    /// <summary>Resolves when the slider tells its new state, and at once when it is in that state already.</summary>
    public static IPromise<bool> AnimateSliderState(this SliderView slider, bool newState, bool forceChange = false)
    {
        var promise = new Promise<bool>();
        slider.onSliderStateChange += Tell;
        if (!slider.SetSliderState(newState, true, forceChange) && !slider.isEntering)
            Tell(newState);
        return promise;

        void Tell(bool state)
        {
            slider.onSliderStateChange -= Tell;
            promise.Resolve(state);
        }
    }
}
