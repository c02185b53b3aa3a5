using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>
/// Disables a clicked button for a moment. With <see cref="m_enable_scaling"/>, a control also grows a little under the pointer and
/// shrinks at a click.
/// </summary>
public sealed class ButtonsOverView : Component, IPointerHover, IPointerClick
{
    private Control? _selectable;
    private bool _isLocked;
    private bool _isOver;

    /// <summary>What the pointer does to a control.</summary>
    public enum Click_State
    {
        Enter = 0,
        Exit = 1,
        ClickDown = 2,
        ClickUp = 3,
    }

    /// <summary>Whether the control no longer changes its size under the pointer.</summary>
    public bool Disabled { get; set; }

    public bool m_enable_scaling { get; set; }

    public float m_over_scale_factor { get; set; } = 1.02f;

    public float m_click_scale_factor { get; set; } = 0.98f;

    /// <summary>The seconds of game time for which the button is disabled after a click; 0 for none.</summary>
    public float m_clickProtectionDelay { get; set; } = 1.5f;

    /// <summary>Whether a disabled control grows under the pointer, too, if <see cref="m_enable_scaling"/> is on.</summary>
    public bool showAlsoOnUninteractables { get; set; }

    public bool IsInteractableNow => _selectable?.Interactable ?? false;

    public void SetClickProtectionDelay(float delayTime)
    {
        if (delayTime >= 0)
            m_clickProtectionDelay = delayTime;
    }

    public void OnPointerEnter(PointerEvent e)
    {
        if (Disabled || !(_selectable == null || IsInteractableNow || showAlsoOnUninteractables))
            return;
        HandlePointer(Click_State.Enter);
        _isOver = true;
    }

    public void OnPointerExit(PointerEvent e)
    {
        HandlePointer(Click_State.Exit);
        _isOver = false;
    }

    public void OnPointerClick(PointerEvent e) => HandlePointer(Click_State.ClickDown);

    public void OnPointerClickUp() => HandlePointer(Click_State.ClickUp);

    public void HandlePointer(Click_State click_state)
    {
        if (!m_enable_scaling || (Disabled && click_state != Click_State.Exit))
            return;
        Node.SetScale(
            click_state switch
            {
                Click_State.Enter => m_over_scale_factor,
                Click_State.ClickDown => m_click_scale_factor,
                _ => 1,
            }
        );
    }

    protected override void OnStart()
    {
        _selectable = Node.Get<Control>();
        if (_selectable is Button button && m_clickProtectionDelay > 0)
            button.OnClick.Add(() => Run(Lock()));
    }

    protected override void OnDisable()
    {
        Unlock();
        if (_isOver)
            HandlePointer(Click_State.Exit);
        _isOver = false;
    }

    private IEnumerator Lock()
    {
        _selectable!.Interactable = false;
        _isLocked = true;
        yield return Wait.Seconds(m_clickProtectionDelay);
        Unlock();
    }

    private void Unlock()
    {
        if (_isLocked)
            _selectable!.Interactable = true;
        _isLocked = false;
    }
}
