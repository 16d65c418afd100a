/*
 * Tells whether a film's controls are shown; Unknown holds until the first SetControlVisibility.
 */
namespace Zerin.VideoPlayer.Data;

public enum ControlVisibility
{
    Unknown = 0,
    Visible = 1,
    Hidden = 2,
}
