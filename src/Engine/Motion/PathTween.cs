/*
 * Moves a transform along a curve through its position at the start and the given points. Begin
 * samples the curve and adds up the distances between samples. Show turns the eased share into a
 * distance, and At finds the place there, so equal shares cover equal lengths however far apart
 * the points are.
 */
using System.Numerics;

namespace Studio.Engine;

/// <summary>Moves a position in the scene along a smooth curve, at constant speed before easing.</summary>
internal sealed class PathTween(Tweens runner, RectTransform target, IReadOnlyList<Vector3> points, float seconds) : Tween(runner, target, seconds)
{
    private const int SamplesPerPoint = 10;
    private Vector3[] _samples = [];
    private float[] _lengths = [];

    internal override object Property => TransformTweens.SetWorldPlace;

    private protected override void Begin()
    {
        Vector3[] stops = [target.Position, .. points];
        // Two points make three stops and 21 samples, both ends included.
        _samples = new Vector3[(stops.Length - 1) * SamplesPerPoint + 1];
        _lengths = new float[_samples.Length];
        for (int i = 0; i < _samples.Length; i++)
        {
            _samples[i] = CurvePoint(stops, i / (float)SamplesPerPoint);
            _lengths[i] = i == 0 ? 0 : _lengths[i - 1] + Vector3.Distance(_samples[i - 1], _samples[i]);
        }
    }

    private protected override void Show(int round, float part) => target.Position = At(Eased(round, part));

    private Vector3 At(float part)
    {
        float length = part * _lengths[^1];
        int next = Array.BinarySearch(_lengths, length);
        // A missing value yields the complement of the next larger index. The clamp always leaves
        // a pair of samples, so an overshooting ease continues along the first or last one.
        next = Math.Clamp(next < 0 ? ~next : next, 1, _lengths.Length - 1);
        float step = _lengths[next] - _lengths[next - 1];
        // Coinciding samples have no length to divide by.
        return step <= 0 ? _samples[next] : Mix.Of(_samples[next - 1], _samples[next], (length - _lengths[next - 1]) / step);
    }

    /// <summary>A Catmull-Rom curve, extended in a straight line beyond its ends.</summary>
    private static Vector3 CurvePoint(Vector3[] stops, float place)
    {
        // The last sample falls on the last stop: with 3 stops, place 2 becomes segment 1 with t =
        // 1.
        int i = Math.Min((int)place, stops.Length - 2);
        float t = place - i;
        var (b, c) = (stops[i], stops[i + 1]);
        var a = i > 0 ? stops[i - 1] : 2 * b - c;
        var d = i + 2 < stops.Length ? stops[i + 2] : 2 * c - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }
}
