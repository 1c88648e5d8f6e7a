using System.Numerics;

namespace Studio.Engine;

/// <summary>Makes pictures fly from one object to another, like coins into a purse.</summary>
public static class PictureFlight
{
    private const float Leap = 0.3f;
    private const float Flight = 0.55f;
    private const float Gap = 0.07f;

    /// <summary>The order in which flying pictures are drawn: above dialogs, below open menus.</summary>
    private const int Order = 800;

    /// <summary>
    /// Sends pictures on their way above everything else, with a callback for each arrival. The sequence ends when all have arrived, or with the
    /// layer that they belong to.
    /// </summary>
    /// <param name="staysInLayer">Draws the pictures above this layer's content, but below higher layers.</param>
    public static Sequence Send(
        SceneObject layer, Sprite picture, Vector3 from, Vector3 to, int count = 1, Action? onArrival = null, float size = 96, bool staysInLayer = false)
    {
        var all = new Sequence(Tweens.Of(layer));
        for (int i = 0; i < count; i++)
        {
            all.Insert(i * Gap, One(layer, picture, from, to, count, onArrival, size, staysInLayer));
        }

        return all;
    }

    private static Sequence One(SceneObject layer, Sprite picture, Vector3 from, Vector3 to, int count, Action? onArrival, float size, bool staysInLayer)
    {
        var app = layer.Scene!.App;
        var flyer = new SceneObject(picture.Name, layer.Scene);
        flyer.SetParent(layer);
        Lift(flyer);
        flyer.Transform.Position = from;
        var trail = new SceneObject("Trail", layer.Scene);
        trail.SetParent(flyer);
        var light = (Particles)trail.AddComponent(new Particles { Auto = false, Style = app.Styles.Get<ParticleStyle>("trail") });
        var face = new SceneObject("Face", layer.Scene);
        face.SetParent(flyer);
        face.Transform.SetSize(new Vector2(size));
        face.Transform.LocalScale = Vector3.Zero;
        face.AddComponent(new Picture { Sprite = picture, IsTouchable = false });

        var (sin, cos) = MathF.SinCos(app.Random.NextSingle() * MathF.Tau);
        var start = from + new Vector3(cos, sin, 0) * (count == 1 ? 0 : size * (0.5f + app.Random.NextSingle()));
        var end = to - start;
        var side = new Vector3(-end.Y, end.X, 0) * (0.15f + 0.2f * app.Random.NextSingle());
        return new Sequence(Tweens.Of(layer))
            .Append(face.Transform.ScaleTo(1, Leap).Ease(Ease.OutBack))
            .Join(flyer.Transform.MoveWorldTo(start, Leap))
            .Append(light.Play)
            .Append(flyer.Transform.FollowPath([start + end / 2 + side, to], Flight).Ease(Ease.InQuad))
            .Join(face.Transform.ScaleTo(0.6f, Flight).Ease(Ease.InQuad))
            .Append(() =>
            {
                // The glow fades out in place, while the picture disappears immediately.
                trail.SetParent(layer, keepWorldPlace: true);
                Lift(trail);
                light.DestroysObject = true;
                light.Stop();
                flyer.Destroy();
                onArrival?.Invoke();
            });

        void Lift(SceneObject piece)
        {
            if (!staysInLayer)
            {
                piece.AddComponent(new SortingOverride { Order = Order });
            }
        }
    }
}
