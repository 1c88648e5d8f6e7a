/*
 * Checks effects made of many moving pieces: particle bursts and trails, pictures flying to a
 * target, and labels that count to a number. Each test builds a small scene, lets simulated time
 * pass with Frame or RunFor, and then reads counts, label texts, or pixels and frame totals from
 * the host. The host is kept in its own field for that purpose. Dispose fails a test whose engine
 * logged an error.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests.Motion;

public sealed class ParticlesTest : IDisposable
{
    private readonly HeadlessHost _host = new(108, 192);
    private readonly EngineApp _app;

    /// <summary>
    /// A fixed seed keeps random choices the same between runs, which the pixel and count checks
    /// benefit from.
    /// </summary>
    public ParticlesTest() => _app = new EngineApp(_host) { Random = new Random(5) };

    public void Dispose()
    {
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
    }

    [Fact]
    public void A_particle_burst_starts_when_its_object_is_activated_and_stops_redrawing_when_it_ends()
    {
        var node = new SceneObject("node");
        // The object is inactive before the component is added, so the burst cannot begin until
        // SetActive(true) below.
        node.SetActive(false);
        var particles = (Particles)node.AddComponent(new Particles { Style = _app.Styles.Get<ParticleStyle>("coins") });
        _app.Frame();
        node.SetActive(true);
        _app.Frame();
        Assert.Equal(particles.Style.Count, particles.Count);
        // Life.Y serves as the upper limit of a particle's life; 0.1 s later none may be left.
        _app.RunFor(particles.Style.Life.Y + 0.1);
        int drawn = _host.FramesDrawn;
        _app.RunFor(0.5);
        // An unchanged frame total over 0.5 s shows that an ended burst no longer causes drawing.
        Assert.Equal((0, drawn), (particles.Count, _host.FramesDrawn));
        particles.Play();
        // Play refills the burst at once, without a frame in between.
        Assert.Equal(particles.Style.Count, particles.Count);
    }

    [Fact]
    public void A_particle_trail_stays_behind_its_moving_object()
    {
        var mover = new SceneObject("mover").Transform;
        var node = new SceneObject("trail");
        node.SetParent(mover.SceneObject);
        var trail = (Particles)node.AddComponent(new Particles { Style = _app.Styles.Get<ParticleStyle>("trail") });
        mover.AnchoredPosition = new Vector2(-400, 0);
        // The speed is 800 / 0.5 = 1600 units per second, so after 0.3 s the object is at -400 +
        // 480 = 80.
        mover.MoveXTo(400, 0.5f).Ease(Ease.Linear);
        _app.RunFor(0.3);
        using var flying = _host.Capture();
        // The particles are visible behind the moving object (now at x = 80), but not in front of it or far behind it.
        Assert.NotEqual(_app.Backdrop.Outer, flying.GetPixel(54 + 3, 96));
        // Column 54 and row 96 are the middle of the 108 × 192 picture. Column 57 lies behind the
        // mover and must be coloured, while column 79 lies ahead of it and must still show the
        // backdrop.
        Assert.Equal(_app.Backdrop.Outer, flying.GetPixel(54 + 25, 96));
        trail.Stop();
        trail.DestroysObject = true;
        _app.RunFor(1);
        // The variable still holds a reference, so this comparison can only be true through
        // SceneObject's own == operator, which treats a destroyed object as null.
        Assert.True(node == null);
    }

    [Fact]
    public void Particles_with_their_own_sorting_order_do_not_redraw_the_cached_picture_around_them()
    {
        var card = new SceneObject("card");
        card.AddComponent<Panel>();
        var boundary = card.AddComponent<PictureBoundary>();
        var node = new SceneObject("burst");
        node.SetParent(card);
        var order = node.AddComponent<SortingOverride>();
        node.AddComponent(new Particles { Style = _app.Styles.Get<ParticleStyle>("burst") });
        _app.RunFor(0.3);
        // The moving particles are drawn in their own sorting layer, so the card's cached picture
        // stays as it was first drawn.
        Assert.Equal(1, boundary.TimesDrawn);
        order.Enabled = false;
        _app.RunFor(0.1);
        // With the override off, the particles belong to the card's picture again and force it to
        // be redrawn as they move.
        Assert.InRange(boundary.TimesDrawn, 4, 9);
    }

    [Fact]
    public void Flying_pictures_arrive_one_by_one_and_are_then_removed()
    {
        var layer = new SceneObject("layer");
        int arrived = 0;
        var flight = PictureFlight.Send(layer, _app.Sprites.Find("icons/coin-star")!, default, new Vector3(300, 700, 0), 5, () => arrived++);
        _app.RunFor(0.9);
        // The pictures arrive staggered: some but not all are there after 0.9 s, and all five
        // after 1.3 s.
        Assert.InRange(arrived, 1, 3);
        _app.RunFor(0.4);
        Assert.Equal((5, true), (arrived, flight.Ended.IsCompleted));
        _app.RunFor(1);
        Assert.Empty(layer.Children);
    }

    [Fact]
    public void Flying_pictures_are_drawn_above_a_dialog_that_covers_their_layer()
    {
        var layer = new SceneObject("layer");
        // The dialog is created after the layer and covers the screen, so normal sibling order
        // would hide the pictures.
        var dialog = new SceneObject("dialog");
        dialog.Transform.Stretch();
        dialog.AddComponent(new Panel { Style = new SurfaceStyle { Face = [SKColors.Blue] } });
        PictureFlight.Send(layer, _app.Sprites.Find("icons/coin-star")!, default, new Vector3(0, 700, 0));
        _app.RunFor(0.3);
        // Pure blue has no red, so a high red value in the middle can only come from a flying
        // picture.
        Assert.True(_host.PixelAt(_host.PixelSize.Width / 2, _host.PixelSize.Height / 2).Red > 200);
    }

    [Fact]
    public void Destroying_the_layer_ends_its_flying_pictures_without_callbacks()
    {
        var layer = new SceneObject("layer");
        int arrived = 0;
        var flight = PictureFlight.Send(layer, _app.Sprites.Find("icons/coin-star")!, default, new Vector3(300, 700, 0), 5, () => arrived++);
        _app.RunFor(0.2);
        layer.Destroy();
        _app.RunFor(2);
        // The layer is destroyed before the first arrival. The awaitable must still complete, or
        // code waiting for the flight would hang.
        Assert.Equal((0, true), (arrived, flight.Ended.IsCompleted));
    }

    [Fact]
    public void A_number_counts_up_to_its_new_value()
    {
        var label = new SceneObject("label").AddComponent<Label>();
        label.CountTo(1000, 2500, 0.5f).Ease(Ease.Linear);
        _app.Frame(0.25);
        // Halfway: 1000 + 1500 / 2 = 1750, shown with a thousands separator.
        Assert.Equal("1,750", label.Text);
        _app.Frame(0.25);
        Assert.Equal("2,500", label.Text);
    }

    [Fact]
    public void A_second_count_continues_from_the_currently_displayed_number()
    {
        var label = new SceneObject("label").AddComponent<Label>();
        label.CountTo(100, 200, 1).Ease(Ease.Linear);
        _app.Frame(0.5);
        label.CountTo(200, 350, 1).Ease(Ease.Linear);
        // A frame of zero length applies the new count's first value without advancing it. The
        // label stays at 150, although the call names 200 as its start.
        _app.Frame(0);
        Assert.Equal("150", label.Text);
        _app.Frame(0.5);
        // Halfway from 150 to 350 is 250; starting from 200 would give 275.
        Assert.Equal("250", label.Text);
        _app.RunFor(1);
        Assert.Equal("350", label.Text);
    }
}
