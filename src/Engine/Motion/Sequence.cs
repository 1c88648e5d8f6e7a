/*
 * Plays child tweens and callbacks at set times of its own time line. The items are kept in order
 * of their start. Show first completes the rounds passed since the last call, then Sweep brings
 * every due child to the new time, or hands over to Rewind if time runs backwards. Killing, giving
 * way and dropping are passed on to the children.
 */
namespace Studio.Engine;

/// <summary>Several tweens and callbacks on one time line. The sequence is itself a tween.</summary>
public sealed class Sequence : Tween
{
    private readonly Tweens _runner;
    private readonly List<(double Start, Tween Tween)> _items = [];
    /// <summary>
    /// Where Join starts its tween. Wait leaves it unchanged, so a Join after a pause still goes
    /// with the last tween.
    /// </summary>
    private double _lastStart;
    /// <summary>
    /// The time reached by the last Sweep or Rewind, which tells the next one its direction.
    /// </summary>
    private double _at;
    private int _round;

    public Sequence() : this(EngineApp.Current.Tweens) { }

    internal Sequence(Tweens runner) : base(runner, null, 0)
    {
        _runner = runner;
        EaseKind = Engine.Ease.Linear;
    }

    /// <summary>Plays a tween after everything added so far.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Plays a tween together with the last one added.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    /// <summary>Plays a tween at a time of the sequence.</summary>
    public Sequence Insert(double at, Tween tween)
    {
        if (double.IsInfinity(tween.Length))
        {
            tween.Kill();
            throw new ArgumentException("A sequence can't contain an endless tween, because it would never continue.", nameof(tween));
        }

        tween.Outer = this;
        // Goes behind items with the same start, so that these run in the order added: among
        // starts 0, 0.3 and 0.5, a new 0.3 gets index 2.
        int place = _items.FindLastIndex(item => item.Start <= at) + 1;
        _items.Insert(place, (at, tween));
        _lastStart = at;
        // A tween that ends earlier than another doesn't shorten the sequence: joining 0.2 seconds
        // to 0.5 leaves 0.5.
        Seconds = (float)Math.Max(Seconds, at + tween.Length);
        return this;
    }

    /// <summary>Calls something after everything added so far.</summary>
    public Sequence Append(Action call) => Append(new CallTween(_runner, call));

    /// <summary>Calls something at a time of the sequence.</summary>
    public Sequence Insert(double at, Action call) => Insert(at, new CallTween(_runner, call));

    /// <summary>Adds a pause at the end.</summary>
    public Sequence Wait(float seconds)
    {
        Seconds += seconds;
        return this;
    }

    internal override bool Concerns(object target) => base.Concerns(target) || _items.Exists(item => item.Tween.Concerns(target));

    internal override void KillFor(object target)
    {
        // Only a target of the sequence itself ends all of it. Otherwise just the children
        // concerned are killed and the rest play on.
        if (base.Concerns(target))
        {
            Kill();
            return;
        }

        foreach (var (_, tween) in _items)
        {
            if (tween.Concerns(target))
            {
                tween.KillFor(target);
            }
        }
    }

    internal override void GiveWay(Tween newer)
    {
        foreach (var (_, tween) in _items)
        {
            tween.GiveWay(newer);
        }
    }

    /// <summary>True if everything that the sequence moves is gone. Its callbacks alone would act on objects that no longer exist.</summary>
    internal override bool IsTargetGone => base.IsTargetGone || (HasMover(static _ => true) && !HasMover(static tween => tween.IsAlive && !tween.IsTargetGone));

    internal void OnChildKilled()
    {
        // A sequence goes on while one moving tween is alive and has its target. One made of
        // callbacks alone isn't ended for lack of movers.
        if (IsTargetGone)
        {
            Kill();
        }
    }

    internal override void Drop()
    {
        base.Drop();
        foreach (var (_, tween) in _items)
        {
            tween.Drop();
        }
    }

    private protected override void Begin() { }

    private protected override void Show(int round, float part)
    {
        // Completes each skipped round, so that callbacks aren't lost in a long frame: from round
        // 0 to 2, a restarting sequence plays to its end and rewinds, twice. A callback may kill
        // the sequence, hence IsAlive.
        for (; _round < round && IsAlive; _round++)
        {
            Sweep(GoesBack(_round) ? 0 : Seconds);
            if (LoopKind != LoopKind.Yoyo)
            {
                Rewind(0);
            }
        }

        // The same in reverse: goes back to where the round began, then, unless it is a yoyo, to
        // the end of the round before.
        for (; _round > round && IsAlive; _round--)
        {
            Sweep(GoesBack(_round) ? Seconds : 0);
            if (LoopKind != LoopKind.Yoyo)
            {
                Sweep(Seconds);
            }
        }

        // In a yoyo's second round, 0.25 becomes 0.75, so time runs backwards before easing is
        // applied.
        part = GoesBack(round) ? 1 - part : part;
        Sweep(Seconds * (EaseCurve?.At(part) ?? Easing.At(EaseKind, part)));
    }

    private bool HasMover(Func<Tween, bool> condition)
    {
        foreach (var (_, tween) in _items)
        {
            // Callbacks don't count, as they move nothing.
            if (tween is not CallTween && condition(tween))
            {
                return true;
            }
        }

        return false;
    }

    private bool GoesBack(int round) => LoopKind == LoopKind.Yoyo && round % 2 == 1;

    /// <summary>Updates every tween between the last time and this one.</summary>
    private void Sweep(double to)
    {
        if (to < _at)
        {
            Rewind(to);
            return;
        }

        _at = to;
        for (int i = 0; i < _items.Count && IsAlive; i++)
        {
            var (start, tween) = _items[i];
            // Seconds is a float, so 0.7 is stored as about 0.69999999. Without the tolerance, an
            // item starting at 0.7 would never be reached.
            if (start <= to + 1e-6 && !tween.IsAtEnd)
            {
                tween.Seek(Math.Max(0, to - start));
            }
        }
    }

    private void Rewind(double to)
    {
        _at = to;
        // Undoes the latest items first, so that what the earliest ones set is written last.
        for (int i = _items.Count - 1; i >= 0 && IsAlive; i--)
        {
            var (start, tween) = _items[i];
            // Skips tweens that haven't begun and those already over at this time. A tween from 1
            // to 3 is left alone at 3, set to its middle at 2, and rewound at 1 or before.
            if (tween.IsUntouched || (to > start && to >= start + tween.Length))
            {
                continue;
            }

            if (to > start)
            {
                tween.Seek(to - start);
            }
            else
            {
                tween.Rewind();
            }
        }
    }
}
