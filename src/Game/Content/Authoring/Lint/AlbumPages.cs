/*
 * Tests the compiled album component of each non-abstract template in independent steps, so one
 * album can yield several problems, each with the path of the field, component or page concerned.
 */
namespace Studio.Game;

/// <summary>Checks that each album refers to its own id, has a start and end date, and has cards on each page.</summary>
public sealed class AlbumPages : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        foreach (var template in content.Templates.Where(t => t.Components.AlbumEvent != null))
        {
            var album = template.Components.AlbumEvent;
            if (album.EventEtid != template.EntityTemplateId)
            {
                yield return Problem(content, template, "event_etid must be the album's own name", "components", "album_event", "event_etid");
            }

            // One problem covers both dates, so its path ends at the component instead of naming a
            // field.
            if (album.StartCalendarDate is null || album.EndCalendarDate is null)
            {
                yield return Problem(content, template, "An album needs a start_calendar_date and an end_calendar_date", "components", "album_event");
            }

            // The text counts pages from 1, while the path holds the index from 0.
            for (int i = 0; i < album.AlbumSubcategories.Count; i++)
            {
                if (album.AlbumSubcategories[i].CardEtids.Count == 0)
                {
                    yield return Problem(content, template, $"Page {i + 1} has no cards", "components", "album_event", "album_subcategories", i);
                }
            }
        }
    }
}
