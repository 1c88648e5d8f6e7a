/*
 * Shows a clip's tracks and fires its events as its time advances. ClipPlayer creates it and calls
 * ShowFirst at once; after that, Show turns its share of a round into seconds, poses the parts
 * through the player's ClipPose and then fires the events passed since the last call.
 */
namespace Studio.Engine;

/// <summary>A clip that is being played.</summary>
internal sealed class ClipTween : Tween
{
    private readonly ClipPlayer _player;
    private readonly ClipPose _pose;
    private readonly (ClipTrack Track, SceneObject Part)[] _tracks;
    private readonly IReadOnlyList<ClipEvent> _events;
    private int _round;
    /// <summary>
    /// Lies before time 0, so that an event at 0 counts as passed on the first call.
    /// </summary>
    private float _shown = -1;

    public ClipTween(Tweens runner, ClipPlayer player, Clip clip, ClipPose pose, (ClipTrack Track, SceneObject Part)[] tracks, IReadOnlyList<ClipEvent> events)
        : base(runner, player, clip.Length)
    {
        (_player, Clip, _pose, _tracks, _events) = (player, clip, pose, tracks, events);
        Loops = clip.Loops ? Endless : 1;
    }

    public Clip Clip { get; }

    /// <summary>Applies the first frame immediately, so that nothing flashes up before the next one.</summary>
    public void ShowFirst() => ShowAt(0);

    private protected override void Begin() { }

    private protected override void Show(int round, float part)
    {
        float time = part * Clip.Length;
        ShowAt(time);
        if (round > _round)
        {
            // Events between the last frame and the clip's end come first, then the new round
            // starts from -1. If a clip of 1 second goes from 0.9 to 0.1, this covers 0.9 to 1 and
            // the next call covers the start up to 0.1.
            Fire(_shown, Clip.Length);
            (_round, _shown) = (round, -1);
        }

        Fire(_shown, time);
        _shown = time;
    }

    private void ShowAt(float time)
    {
        foreach (var (track, part) in _tracks)
        {
            if (!part.IsDestroyed && IsAlive)
            {
                _pose.Apply(part, track.Property, track.At(time));
            }
        }
    }

    private void Fire(float after, float until)
    {
        // A called method may play another clip, which kills this one, so its remaining events
        // must not follow.
        for (int i = 0; i < _events.Count && IsAlive; i++)
        {
            if (_events[i].Time > after && _events[i].Time <= until + 1e-5f)
            {
                _player.Fire(_events[i]);
            }
        }
    }
}
