/*
 * Moves the clock of a running game across the edges of its yearly feasts and checks that they
 * switch on and off without a restart. The second test opens a feast's popup just before it ends
 * and expects the game to close it.
 */
using System.Globalization;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class CalendarTests : PlayerTests
{
    [Fact]
    public void Feasts_come_every_year_also_to_a_game_that_stays_open()
    {
        game.now = new(2026, 5, 31, 20, 0, 0, DateTimeKind.Utc);
        game.Start();
        foreach (var year in (int[])[2026, 2027])
            foreach (var (day, feast) in new[] { ("06-01", ""), ("06-02", "birthday"), ("06-08", "birthday"), ("06-09", ""), ("10-25", ""),
                ("10-26", "Halloween"), ("11-01", "Halloween"), ("11-02", ""), ("12-24", "") })
            {
                game.Sleep(DateTime.Parse($"{year}-{day}T09:00Z", CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal) - game.now).Play(1);
                var feasts = game.sim.feasts;
                // The day is on both sides only so that a failure names it.
                Assert.Equal((day, feast), (day, (feasts.secondAnniversaryEventEnabled ? "birthday" : "") + (feasts.halloweenEnabled ? "Halloween" : "")));
            }
    }

    [Theory]
    [InlineData(6, 8, UiState.SECOND_ANNIVERSARY_POPUP)]
    [InlineData(11, 1, UiState.OFFER_POPUP)]
    public void A_guest_who_stays_too_long_stands_in_the_fight_again(int month, int lastDay, UiState feast)
    {
        game.now = new(2026, month, lastDay, 9, 59, 0, DateTimeKind.Utc);
        Start();
        ui.Push(feast);
        game.Play(2);
        Assert.Equal(feast, ui.state);
        // The clock passes 10:00 on the feast's last day, about half a minute before this ends.
        game.Play(90);
        Assert.NotEqual(feast, ui.state);
    }
}
