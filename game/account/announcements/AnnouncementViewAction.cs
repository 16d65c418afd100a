namespace App.Announcements.Scripts;

public delegate void AnnouncementViewAction(object sender, AnnouncementViewActionArgs e);
