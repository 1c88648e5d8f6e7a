/*
 * Paints a finished layout onto a canvas, line by line or, when a motion is given, letter by
 * letter. Both ways paint outlines before faces, with an extra lowered copy of the outline if the
 * style has a drop. Places are asked of the layout on each call, so one instance serves boxes at
 * different positions. TextBlock keeps an instance while its layout stays the same, and disposes
 * it before making another.
 */
using SkiaSharp;

namespace Studio.Engine;

/// <summary>The blobs and paints for drawing a laid-out text repeatedly.</summary>
internal sealed class TextDrawing : IDisposable
{
    private readonly TextLayout _layout;
    private readonly TextStyle _style;
    private readonly Markup _markup;
    private readonly TextPaints _paints;
    private readonly DrawnLine[] _lines;
    private readonly float _drop;
    private MovingLetter[]? _letters;

    public TextDrawing(TextLayout layout, TextStyle style, Markup markup, float capHeight)
    {
        _layout = layout;
        _style = style;
        _markup = markup;
        // The drop is given for the style's font size and scales with the text: a drop of 4 at
        // size 40 becomes 2 when laid out at 20.
        _drop = style.Drop * layout.Size / style.Size;
        _paints = new TextPaints(style, layout.Size, capHeight);
        _lines = [.. layout.Lines.Select(line => new DrawnLine(line, layout, markup))];
    }

    public void Draw(SKCanvas canvas, SKRect box, TextOptions options, SKColor tint, float alpha)
    {
        int whole = canvas.SaveCount;
        if (alpha < 1 && _style.HasOutline)
        {
            // The letters cover their outline, so both must fade together.
            canvas.SaveLayer(Reach(box, options), _paints.Layer(alpha));
            // Restoring the layer applies the alpha, so the faces must be drawn at full strength
            // or they would fade twice.
            alpha = 1;
        }

        if (_style.HasOutline)
        {
            int shape = canvas.SaveCount;
            if (_style.Outline.Alpha < 255)
            {
                // Outlines of neighbouring letters overlap, which would show if each were transparent.
                canvas.SaveLayer(Reach(box, options), _paints.Layer(_style.Outline.Alpha / 255f));
            }

            var outline = _paints.Outline(1);
            // Pass 0 draws the outlines lowered by the drop, pass 1 draws them in place. Without a
            // drop the two would coincide, so pass 0 is skipped.
            for (int pass = _drop == 0 ? 1 : 0; pass < 2; pass++)
            {
                for (int i = 0; i < _lines.Length; i++)
                {
                    var place = _layout.Place(i, box, options);
                    _lines[i].DrawShape(canvas, place.X, place.Y + (pass == 0 ? _drop : 0), outline);
                }
            }

            // Blends the outline layer, if one was opened, before the faces are drawn, so that the
            // outline's alpha doesn't reach them.
            canvas.RestoreToCount(shape);
        }

        for (int i = 0; i < _lines.Length; i++)
        {
            int state = canvas.Save();
            var place = _layout.Place(i, box, options);
            canvas.Translate(place.X, place.Y + _lines[i].Baseline);
            _lines[i].DrawFaces(canvas, _paints, tint, alpha);
            canvas.RestoreToCount(state);
        }

        canvas.RestoreToCount(whole);
    }

    /// <summary>Draws each letter where the motion places it. All outlines are drawn below all letters.</summary>
    public void DrawMoving(SKCanvas canvas, SKRect box, TextOptions options, SKColor tint, float alpha, LetterMotion motion)
    {
        _letters ??= MovingLetter.Of(_layout, _markup);
        var poses = new LetterPose[_letters.Length];
        // The motion is asked once per letter and call, so that outline and face share the same
        // pose in all passes.
        for (int i = 0; i < poses.Length; i++)
        {
            poses[i] = motion(i);
        }

        // Pass 0 is the dropped outline, pass 1 the outline and pass 2 the faces. A style without
        // an outline starts at 2, which leaves out the drop too.
        for (int pass = _style.HasOutline ? _drop == 0 ? 1 : 0 : 2; pass < 3; pass++)
        {
            for (int i = 0; i < _letters.Length; i++)
            {
                var letter = _letters[i];
                float strength = alpha * Math.Clamp(poses[i].Alpha, 0, 1);
                if (strength <= 0 || poses[i].Scale == 0)
                {
                    continue;
                }

                var place = _layout.Place(letter.Line, box, options);
                int state = canvas.Save();
                // The drop is added before the canvas is turned and scaled, so it points straight
                // down however the letter turns, and needs the scale by hand: 4 at scale 0.5 moves
                // by 2.
                canvas.Translate(place.X + poses[i].X, place.Y + _lines[letter.Line].Baseline + poses[i].Y + (pass == 0 ? _drop * poses[i].Scale : 0));
                canvas.Translate(letter.Center.X, letter.Center.Y);
                canvas.RotateDegrees(poses[i].Degrees);
                canvas.Scale(poses[i].Scale);
                canvas.Translate(-letter.Center.X, -letter.Center.Y);
                letter.Draw(canvas, pass < 2 ? _paints.Outline(strength * _style.Outline.Alpha / 255f) : _paints.Fill(letter.Color, tint, strength));
                if (pass == 2)
                {
                    letter.DrawPicture(canvas, _paints, strength);
                }

                canvas.RestoreToCount(state);
            }
        }
    }

    /// <summary>Returns the area that the text can cover, whatever the size of its box.</summary>
    private SKRect Reach(SKRect box, TextOptions options)
    {
        // Starts from an empty rect at the first line, as one at the origin would stretch the area
        // to there. This needs at least one line.
        var area = SKRect.Create(_layout.Place(0, box, options), default);
        for (int i = 0; i < _lines.Length; i++)
        {
            var line = _layout.Lines[i];
            var place = _layout.Place(i, box, options);
            area.Union(SKRect.Create(place.X, place.Y, line.Width * _layout.Size, _layout.HeightOf(line)));
        }

        area.Inflate(_style.Overhang * _layout.Size / _style.Size, _style.Overhang * _layout.Size / _style.Size);
        return area;
    }

    public void Dispose()
    {
        foreach (var letter in _letters ?? [])
        {
            letter.Dispose();
        }

        _paints.Dispose();
        foreach (var line in _lines)
        {
            line.Dispose();
        }
    }
}
