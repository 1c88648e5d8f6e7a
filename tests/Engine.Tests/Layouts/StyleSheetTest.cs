/*
 * Loads a deliberately damaged style sheet on top of the default styles and checks that one error
 * doesn't cost the remaining styles.
 */
namespace Studio.Engine.Tests;

public class StyleSheetTest
{
    [Fact]
    public void A_damaged_style_sheet_keeps_its_valid_styles_and_reports_the_errors()
    {
        string file = Path.GetTempFileName();
        try
        {
            // The broken surface lacks its closing quote and the root element is never closed.
            // Card refers to a base that is declared after it, so its depth of 2 shows that order
            // doesn't matter.
            File.WriteAllText(file, """
                <Styles>
                  <Color name="sky" value="#0000FF"/>
                  <Surface name="broken" radius="3
                  <Surface name="card" base="row" radius="5" face="sky"/>
                  <Surface name="odd" radiuss="5"/>
                  <Surface name="row" depth="2"/>
                """);
            var styles = new StyleSheet(file, StyleSheets.Default);
            Assert.Equal((5, 2), (styles.Get<SurfaceStyle>("card").Radius, styles.Get<SurfaceStyle>("card").Depth));
            Assert.Equal(255, styles.Get<SurfaceStyle>("card").Face[0].Blue);
            Assert.Equal("", styles.Get<SurfaceStyle>("broken").Name);
            // The file has no such style, so this one comes from the default sheet.
            Assert.Equal("title", styles.Get<TextStyle>("title").Face);
            Assert.All(styles.Problems, problem => Assert.Equal(file, problem.File));
            Assert.Contains(styles.Problems, problem => problem.Message.Contains("'radiuss'", StringComparison.Ordinal));
        }
        finally
        {
            File.Delete(file);
        }
    }
}
