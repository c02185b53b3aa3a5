namespace Kestrune.Stage;

/// <summary>A volume that moves evenly to its new value, since a jump would be heard as a click.</summary>
internal struct Ramp(float level)
{
    private float _level = level;
    private float _target = level;
    private float _step;
    private int _left;

    public readonly bool IsSilent => _level == 0 && _left == 0;

    public void To(float target, double seconds)
    {
        _target = target;
        _left = target == _level ? 0 : (int)(seconds * Samples.Rate);
        if (_left == 0)
            _level = target;
        else
            _step = (target - _level) / _left;
    }

    public float Next()
    {
        if (_left == 0)
            return _level;
        _level = --_left == 0 ? _target : _level + _step;
        return _level;
    }
}
