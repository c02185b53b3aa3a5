namespace Kestrune.Client.UI;

/// <summary>Waits for panels that slide in or out.</summary>
public static class SliderViewExtensions
{
    /// <summary>Slides a panel in or out. Resolves when the panel has come in, or as soon as it begins to go out.</summary>
    public static IPromise<bool> AnimateSliderState(this SliderView slider, bool newState, bool forceChange = false)
    {
        var promise = new Promise<bool>();
        slider.onSliderStateChange += Arrive;
        if (!slider.SetSliderState(newState, true, forceChange) && !slider.isEntering)
            Arrive(newState);
        return promise;

        void Arrive(bool state)
        {
            slider.onSliderStateChange -= Arrive;
            promise.Resolve(state);
        }
    }
}
