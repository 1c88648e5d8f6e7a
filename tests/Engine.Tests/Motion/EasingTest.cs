/*
 * Checks the built-in easing functions for end points, continuity and sample values, and a curve
 * parsed from text for its points and its behaviour outside them.
 */
namespace Studio.Engine.Tests.Motion;

public class EasingTest
{
    [Fact]
    public void Every_curve_runs_from_0_to_1_without_a_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            float last = Easing.At(ease, 0);
            Assert.Equal(0, last);
            for (int i = 1; i <= 1000; i++)
            {
                float next = Easing.At(ease, i / 1000f);
                // The limit allows 0.05 per thousandth of the time, enough for steep curves but
                // not for a break between two pieces.
                Assert.True(MathF.Abs(next - last) < 0.05f, $"{ease} jumps from {last} to {next} at {i / 1000f}");
                last = next;
            }

            Assert.Equal(1, last);
        }
    }

    /// <summary>
    /// The samples include both halves of InOutCubic, for example 4 * 0.25³ = 0.0625, and curves
    /// that leave the range 0 to 1, such as InBack and OutBack.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.25f, 0.25f)]
    [InlineData(Ease.InQuad, 0.5f, 0.25f)]
    [InlineData(Ease.OutQuad, 0.5f, 0.75f)]
    [InlineData(Ease.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.InOutCubic, 0.25f, 0.0625f)]
    [InlineData(Ease.InOutCubic, 0.75f, 0.9375f)]
    [InlineData(Ease.OutSine, 0.5f, 0.70711f)]
    [InlineData(Ease.InQuint, 0.5f, 0.03125f)]
    [InlineData(Ease.OutExpo, 0.5f, 0.96875f)]
    [InlineData(Ease.OutCirc, 0.5f, 0.86603f)]
    [InlineData(Ease.InBack, 0.5f, -0.0877f)]
    [InlineData(Ease.OutBack, 0.5f, 1.0877f)]
    [InlineData(Ease.OutElastic, 0.15f, 1.35355f)]
    [InlineData(Ease.OutBounce, 0.36364f, 1f)]
    [InlineData(Ease.OutBounce, 0.5f, 0.765625f)]
    public void Easing_curves_return_the_expected_values(Ease ease, float time, float value) => Assert.Equal(value, Easing.At(ease, time), 0.0005f);

    [Fact]
    public void An_authored_curve_passes_through_its_points_and_stays_constant_outside_them()
    {
        var curve = Curve.Parse("0.2 0, 0.5 1.4, 1 1");
        // Time 0 lies before the first point and 2 after the last, so they return the nearest
        // point's value.
        Assert.Equal([0, 0, 1.4f, 1, 1], new[] { 0, 0.2f, 0.5f, 1, 2 }.Select(curve.At));
        Assert.InRange(curve.At(0.4f), 0.7f, 1.4f);
        Assert.Throws<FormatException>(() => Curve.Parse("0.2 0, oops"));
    }
}
