/*
 * Simulates and draws the particles of one object. Play emits the burst and switches the stream
 * on; from then on LateUpdate moves the particles with Fly and adds new ones with Stream, until
 * the stream has ended and the list is empty. Draw copies cached stamps, or draws paper slips
 * directly. Places are relative to the object, or in world coordinates if the style's particles
 * stay behind, and Source, Fly and Draw must agree on this.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>
/// Emits a burst or stream of small pictures when its object is activated or <see cref="Play"/> is called, and stops by itself. Inside a cached
/// picture, give its object a drawing order of its own, so that the cache isn't redrawn at every step.
/// </summary>
public sealed class Particles : Graphic
{
    [TemplateField] private ParticleStyle _style = new();
    private readonly List<Particle> _flying = [];
    /// <summary>
    /// Set at the first step with something to do, so that DestroysObject can't remove an object
    /// that hasn't played yet.
    /// </summary>
    private bool _hasPlayed;
    private float _emitted;
    /// <summary>
    /// The fraction of a particle left over from earlier steps.
    /// </summary>
    private float _due;
    /// <summary>
    /// The largest distance of a particle from the source, plus its starting size, as of the last
    /// Fly.
    /// </summary>
    private float _reach;
    private Vector2 _lastSource;

    public Particles() => IsTouchable = false;

    /// <summary>Starts each time the object is activated, not only by <see cref="Play"/>.</summary>
    public bool Auto = true;

    /// <summary>Destroys the object after the last particle.</summary>
    public bool DestroysObject;

    public ParticleStyle Style { get => _style; set => Change(ref _style, value); }

    /// <summary>Whether more particles will follow. Setting it to true starts a stream without a burst.</summary>
    public bool IsEmitting
    {
        get;
        set
        {
            // Only the change from false to true resets the stream, so setting true again doesn't
            // disturb a running one.
            if (value && !field)
            {
                (_emitted, _due, _lastSource) = (0, 0, Source());
            }

            field = value;
        }
    }

    /// <summary>The number of particles in the air.</summary>
    public int Count => _flying.Count;

    /// <summary>
    /// OnDisable empties the list but leaves _reach, so an empty list has to count as 0.
    /// </summary>
    protected internal override float Overhang => _flying.Count == 0 ? 0 : _reach;

    /// <summary>Starts the burst and the stream, again if they are already running.</summary>
    public void Play()
    {
        // Switching off first makes the next line a real start, which resets the time and the
        // source.
        IsEmitting = false;
        IsEmitting = _style.Rate > 0;
        for (int i = 0; i < _style.Count; i++)
        {
            Emit(Source());
        }
    }

    /// <summary>Stops emitting. Existing particles live on to their end.</summary>
    public void Stop() => IsEmitting = false;

    protected internal override void OnEnable()
    {
        if (Auto)
        {
            Play();
        }
    }

    protected internal override void OnDisable()
    {
        Stop();
        // Stop alone would leave the particles in the list, and they would reappear on the next
        // activation.
        _flying.Clear();
    }

    // Runs after updates and tweens, so that a trail starts at the object's current position.
    protected internal override void LateUpdate()
    {
        if (!IsEmitting && _flying.Count == 0)
        {
            if (DestroysObject && _hasPlayed)
            {
                SceneObject.Destroy();
            }

            return;
        }

        _hasPlayed = true;
        float seconds = App.Clock.DeltaTime;
        // Moving comes before streaming, so particles streamed in this step aren't aged until the
        // next.
        Fly(seconds);
        if (IsEmitting)
        {
            Stream(seconds);
        }

        // Also reached in the step in which the last particle dies, so that it vanishes from the
        // picture.
        SceneObject.MarkChanged();
    }

    protected internal override void Draw(in DrawContext context)
    {
        if (_flying.Count == 0)
        {
            return;
        }

        var canvas = context.Canvas;
        var toDevice = canvas.TotalMatrix;
        // The root of the determinant is the mean scale: 2 across and 8 down give 4. The absolute
        // value allows for mirroring.
        float pixels = MathF.Sqrt(MathF.Abs(toDevice.ScaleX * toDevice.ScaleY - toDevice.SkewX * toDevice.SkewY));
        var pivot = Transform.Pivot * new Vector2(context.Size.Width, context.Size.Height);
        var back = Matrix4x4.Identity;
        // World places have to be taken back into the object's space. A transform without an
        // inverse, such as one scaled to 0, draws nothing.
        if (_style.StaysBehind && !Matrix4x4.Invert(Transform.LocalToWorld, out back))
        {
            return;
        }

        bool isPaper = _style.Pictures.Length == 0 && _style.Shape == ParticleShape.Paper;
        using var paint = new SKPaint { IsAntialias = isPaper };
        // Stamps are already in device pixels, so they are drawn without a matrix. The old one is
        // set again after the loop.
        canvas.ResetMatrix();
        foreach (ref var p in CollectionsMarshal.AsSpan(_flying))
        {
            var local = Vector2.Transform(p.Place, back);
            // Local y points up from the pivot and canvas y down from the top, hence the
            // subtraction from the height.
            var place = toDevice.MapPoint(local.X + pivot.X, context.Size.Height - pivot.Y - local.Y);
            float part = p.Age / p.Life;
            float size = p.Size * pixels * (1 + (_style.EndSize - 1) * part);
            // With a Fade of 0.3, a particle at 0.85 of its life has 0.15 / 0.3 = half its alpha.
            // The minimum avoids dividing by 0 when Fade is 0.
            float alpha = context.Alpha * Alpha * Math.Clamp((1 - part) / MathF.Max(_style.Fade, 1e-3f), 0, 1);
            if (isPaper)
            {
                DrawPaper(canvas, paint, p, place, size, alpha);
            }
            else if (_style.Stamps.Find(App.Sprites, p.Kind, size, p.Turn) is { } stamp)
            {
                paint.Color = SKColors.White.WithAlpha((byte)(255 * alpha));
                // On whole pixels, nearest sampling copies the stamp unchanged.
                canvas.DrawImage(stamp, MathF.Round(place.X - stamp.Width / 2f), MathF.Round(place.Y - stamp.Height / 2f), new SKSamplingOptions(SKFilterMode.Nearest), paint);
            }
        }

        canvas.SetMatrix(toDevice);
    }

    private void DrawPaper(SKCanvas canvas, SKPaint paint, in Particle p, SKPoint place, float size, float alpha)
    {
        // The paper tumbles about its long side, and its back is darker.
        float tumble = MathF.Cos(p.Turn * 0.05f + p.Kind);
        var color = _style.Colors[p.Kind];
        float light = tumble < 0 ? 0.78f : 1;
        paint.Color = new SKColor((byte)(color.Red * light), (byte)(color.Green * light), (byte)(color.Blue * light), (byte)(color.Alpha * alpha));
        // Rotates about the slip's own centre, then moves it. Setting the matrix replaces that of
        // the previous slip.
        canvas.SetMatrix(SKMatrix.CreateRotationDegrees(-p.Turn).PostConcat(SKMatrix.CreateTranslation(place.X, place.Y)));
        // A slip of size 40 with a tumble of 0.5 is 12 high. Seen edge-on it stays 1 pixel high
        // instead of vanishing.
        float height = MathF.Max(size * 0.6f * MathF.Abs(tumble), 1);
        canvas.DrawRect(-size / 2, -height / 2, size, height, paint);
    }

    private void Fly(float seconds)
    {
        // Exponential decay doesn't depend on the frame rate. A Drag of 0.5 leaves exp(-0.5),
        // about 61% of the speed, after one second.
        float keeps = MathF.Exp(-_style.Drag * seconds);
        float reach = 0;
        var middle = Source();
        // Going backwards, the last particle, which fills the gap of a dead one, has already been
        // moved in this step.
        for (int i = _flying.Count - 1; i >= 0; i--)
        {
            ref var p = ref CollectionsMarshal.AsSpan(_flying)[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                p = _flying[^1];
                _flying.RemoveAt(_flying.Count - 1);
                continue;
            }

            p.Speed = (p.Speed + new Vector2(0, _style.Gravity * seconds)) * keeps;
            p.Place += p.Speed * seconds;
            p.Turn += p.Spin * seconds;
            reach = MathF.Max(reach, Vector2.Distance(p.Place, middle) + p.Size);
        }

        _reach = reach;
    }

    private void Stream(float seconds)
    {
        var source = Source();
        _emitted += seconds;
        _due += seconds * _style.Rate;
        // With 2.5 particles due, 2 are emitted and 0.5 is carried over to the next step.
        int count = (int)_due;
        _due -= count;
        for (int i = 1; i <= count; i++)
        {
            // Spreads the particles along the way since the last step, so a fast trail has no
            // clumps: 4 go to 0.25, 0.5, 0.75 and 1.
            Emit(Vector2.Lerp(_lastSource, source, i / (float)count));
        }

        _lastSource = source;
        // Seconds of 0 ends the stream after its first step.
        if (_style.Seconds >= 0 && _emitted >= _style.Seconds)
        {
            IsEmitting = false;
        }
    }

    private Vector2 Source()
    {
        // Zero is the object's own origin, so these particles move along with it.
        var world = _style.StaysBehind ? Transform.Position : Vector3.Zero;
        return new Vector2(world.X, world.Y);
    }

    private void Emit(Vector2 source)
    {
        var random = App.Random;
        if (_style.FillsRect)
        {
            var rect = Transform.Rect;
            source += new Vector2(rect.Left + random.NextSingle() * rect.Width, rect.Top + random.NextSingle() * rect.Height);
        }

        // The random factor runs from -1 to 1: a Direction of 90 with a Spread of 180 covers -90
        // to 270, the full circle.
        var (sin, cos) = MathF.SinCos((_style.Direction + (random.NextSingle() * 2 - 1) * _style.Spread) * MathF.PI / 180);
        // Draw divides by Life, so it must stay above 0. Without spin, pictures start upright.
        _flying.Add(new Particle
        {
            Place = source,
            Speed = new Vector2(cos, sin) * Between(_style.Speed),
            Life = MathF.Max(Between(_style.Life), 0.01f),
            Size = Between(_style.Size),
            Turn = _style.Spin == 0 ? 0 : random.NextSingle() * 360,
            Spin = (random.NextSingle() * 2 - 1) * _style.Spin,
            Kind = random.Next(_style.Stamps.Kinds),
        });

        float Between(Vector2 pair) => pair.X + (pair.Y - pair.X) * random.NextSingle();
    }
}
