/*
 * Lowers the music when PlayClip starts an audible clip of at least JingleSeconds, then raises it
 * again. The tweens drive SetPart, whose factor multiplies the player's volume, so a changed
 * setting respects a running duck.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lowers the music's volume while a jingle plays.</summary>
public sealed partial class SoundManager
{
    private const double JingleSeconds = 1.6;
    private const float DuckedPart = 0.3f;

    private Tween? _duck;
    private float _part = 1;

    /// <summary>Applies the player's music volume.</summary>
    public void SyncMusicVolume()
    {
        if (Mixer is { } mixer)
        {
            mixer.Music.Volume = ServiceLocator.Preferences.MusicVolume * _part;
        }
    }

    private void Duck(double delay, double length)
    {
        _duck?.Kill();
        // Starts from the current part, so overlapping jingles cause no jump. A 2-second jingle
        // holds for 1.3 seconds.
        _duck = new Sequence()
            .Wait((float)delay)
            .Append(Tween.Value(_part, DuckedPart, 0.12f, SetPart))
            .Wait((float)Math.Max(0, length - 0.7))
            .Append(Tween.Value(DuckedPart, 1, 0.9f, SetPart).Ease(Ease.InOutSine));
    }

    private void SetPart(float part)
    {
        _part = part;
        SyncMusicVolume();
    }
}
